/*
 * Registration and recovery share steps and fields, so that they form one chunk. It is loaded on first use, and not at
 * the start of the app.
 */
export * from './recovery/account/screens'
export * from './recovery/password/screens'
export * from './registration/screens'
