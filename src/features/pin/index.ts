import {loadPages} from './askPin'
import type {PendingSession} from './identityCheck'

export {
  askPin,
  getSavedPinOrAsk,
  getSavedPinOrRequest,
  requestPinAuthorization,
  requestPinFromUser,
  requestPinUnlessJustGiven,
} from './askPin'
export {getPinSavedLocally} from './savedPin'
export {notVerified, stillValidating} from './notVerified'
export type {PinResult} from './PinPageController'

/** Tells that a person could not be recognised on their pictures. */
export const showIdentityNotVerified = async () => (await loadPages())?.showIdentityNotVerified()

/** Whether the phone knows its owner's finger or face; if not, they are told. */
export const canUseBiometrics = async () => (await loadPages())?.canUseBiometrics()

/** The four digits of the physical card, typed twice; nothing when the person has cancelled. */
export const createCardPin = async (options?: {isChange?: boolean}) => (await loadPages())?.createCardPin(options)

/**
 * The first PIN of a new wallet, and the session that waits for the identity check with it; nothing when the person
 * has cancelled. `keepNewPin` stores both once the wallet has said that the session is active.
 */
export const createOnboardingPin = async (isShortWay = false) => (await loadPages())?.createOnboardingPin(isShortWay)

export const keepNewPin = async (session: PendingSession, usesBiometrics: boolean) =>
  (await loadPages())?.keepNewPin(session, usesBiometrics)

/** For whom the wallet knows, but not on this phone: a new PIN once their identity has been checked. */
export const makeNewPin = async () => (await loadPages())?.recoverAccount()
