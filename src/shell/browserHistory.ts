/** Does nothing: phones have no history besides the open screens. */
export const keepHistory = () => {}
