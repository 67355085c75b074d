/** On phones only the link router handles links. */
export const linking = undefined
