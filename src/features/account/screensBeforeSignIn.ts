/* Registration and recovery share steps and fields: fetched as one, these do not weigh on the start of the app. */
export * from './recovery/account/screens'
export * from './recovery/password/screens'
export * from './registration/screens'
