import {loadPages} from './askPin'
import type {PendingSession} from './identityCheck'

export {
  askPin,
  getSavedPinOrAsk,
  getSavedPinOrRequest,
  requestPinAuthorization,
  requestPinFromUser,
  requestPinIfExpired,
  requestPinUnlessJustGiven,
} from './askPin'
export {hasSavedPin} from './savedPin'
export {notVerified, stillValidating, whyRejected} from './identityTexts'
export type {PinResult} from './PinPageController'

/** Tells the user that they could not be recognised on their pictures. */
export const showIdentityNotVerified = async () => (await loadPages())?.showIdentityNotVerified()

/** Returns whether fingerprint or face can be used on this phone, and tells the user when not. */
export const canUseBiometrics = async () => (await loadPages())?.canUseBiometrics()

/** Returns the new PIN of the physical card, typed twice, or `undefined` when the user has cancelled. */
export const createCardPin = async (options?: {isChange?: boolean}) => (await loadPages())?.createCardPin(options)

/**
 * Returns the first PIN of a new wallet with its session, which waits for the identity check, or `undefined` when the
 * user has cancelled. `keepNewPin` stores both once the session is active.
 */
export const createOnboardingPin = async (isShortWay = false) => (await loadPages())?.createOnboardingPin(isShortWay)

export const keepNewPin = async (session: PendingSession, usesBiometrics: boolean) =>
  (await loadPages())?.keepNewPin(session, usesBiometrics)

/** Creates a new PIN, after an identity check, for a user whose wallet has no session on this phone. */
export const makeNewPin = async () => (await loadPages())?.recoverAccount()
