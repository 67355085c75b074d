/* Browsers read and share the person's own files. */

export const deleteCopy = (_file: unknown) => {}
export const deleteAllCopies = () => {}
