import {log} from '../../../platform/log'

/** From sign-in to a new account: 0 for a number that nobody has, 1 for "this is not my account". */
export function openRegistrationFromSignIn(entryMode: 0 | 1) {
  log.debug(`[openRegistrationFromSignIn] ${entryMode}`)
}
