/**
 * One shade of green as a hex string, ready for styles.
 */
export const storeGreen = '#15CC96'
