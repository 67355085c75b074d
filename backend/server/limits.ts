/** Bytes of a request or WebSocket message after decompression. */
export const maxBytes = 200_000

/** Bytes of a request without a user. Anybody can send many of them, and some are stored. */
export const maxBytesWithoutUser = 8000

/** Characters of any text that an operation reads. The longest ones, encrypted keys, have less than half of that. */
export const maxTextLength = 2000
