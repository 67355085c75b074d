/** What signs the app's calls: the session's access token and its secret, as last read or received. */
export const credentials = {
  accessToken: '',
  secret: '',
  /** While the device is being registered, signed calls wait for their credentials. */
  registering: undefined as Promise<unknown> | undefined,
  /** Whether the back end has taken a signed call since the phone was registered; unknown before the first. */
  areAccepted: undefined as boolean | undefined,
}

let visits = 0

/** Somebody has left the app, or their session has ended. */
export function endVisit() {
  visits++
}

/** Returns a check for late responses: `false` once the user has signed out or the session has ended. */
export function rememberPerson(): () => boolean {
  const visit = visits
  return () => visit === visits
}

let refusedSessions = 0

/** The back end no longer takes the session's calls. */
export function noteRefusedSession() {
  refusedSessions++
}

/** For what asks again and again: whether the session that it began with still counts. */
export function rememberSession(): () => boolean {
  const refused = refusedSessions
  return () => refused === refusedSessions
}
