/** `undefined`: browsers don't tell. */
export const screenReader: {isOn?: boolean} = {}
