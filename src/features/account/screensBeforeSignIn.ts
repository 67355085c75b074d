/*
 * Registration and recovery share steps and fields. As one chunk they don't add to the code that the app loads at its
 * start.
 */
export * from './recovery/account/screens'
export * from './recovery/password/screens'
export * from './registration/screens'
