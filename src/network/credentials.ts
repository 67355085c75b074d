import {forgetReturn} from '@/platform/lifecycle'

/** Access token and secret of the session, which sign all requests. */
export const credentials = {
  accessToken: '',
  secret: '',
  /** Set while the device is being registered. Signed requests wait until it resolves. */
  registering: undefined as Promise<unknown> | undefined,
  /**
   * Whether the back end has accepted a signed request since the last registration. `undefined` before the first one.
   */
  areAccepted: undefined as boolean | undefined,
}

let visits = 0

/** Called when the user signs out or the session ends. */
export function endVisit() {
  visits++
  forgetReturn()
}

/** Returns a check for late responses: `false` once the user has signed out or the session has ended. */
export function rememberPerson(): () => boolean {
  const visit = visits
  return () => visit === visits
}

let refusedSessions = 0

/** Called when the app starts again, because the back end has refused the session. */
export function noteRefusedSession() {
  refusedSessions++
  forgetReturn()
}

/** Returns a check for polls: `false` once the back end has refused the session. */
export function rememberSession(): () => boolean {
  const refused = refusedSessions
  return () => refused === refusedSessions
}
