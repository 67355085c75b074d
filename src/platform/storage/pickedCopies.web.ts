/* Browsers read the person's own file. */

export const deleteCopy = (_file: unknown) => {}
export const deleteAllCopies = () => {}
