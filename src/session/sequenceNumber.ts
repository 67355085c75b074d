let latest = 0

/**
 * Returns the next sequence number. It orders requests and changes: a response does not contain changes that were made
 * after its request.
 */
export const nextSequenceNumber = () => ++latest
