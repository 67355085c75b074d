/** On phones the link router alone hears of links. */
export const linking = undefined
