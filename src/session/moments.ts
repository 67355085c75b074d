let latest = 0

/** Questions and news in their order: an answer knows nothing of what came after its question. */
export const nextSequenceNumber = () => ++latest
