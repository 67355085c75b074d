/**
 * Returns the milliseconds before an image is requested again. Each pause is twice as long as the one before: after an
 * interruption of the connection the image appears soon, and one that the server lacks is rarely requested.
 */
export const imageRetryMs = (failures: number) => 5000 * 2 ** (failures - 1)
