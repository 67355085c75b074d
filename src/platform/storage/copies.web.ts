/* Browsers read and share the user's own files, without copies. */

export const deleteCopy = (_file: unknown) => {}
export const deleteAllCopies = () => {}
