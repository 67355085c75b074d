/*
 * Decides whether a new wallet session becomes active: it takes the user's picture, stores the
 * session as pending and polls the wallet for its state. `awaitVerdict` turns the responses,
 * failures and time limit into one verdict, and `checkIdentity` turns that into a page and an
 * outcome for the caller. A lost connection leads back to polling with the same session, whereas a
 * rejection can lead to a new one.
 */
import {pageInFront} from '@/design/pageHandle'
import {firebaseGenericTag} from '@/platform/analytics'
import {poll} from '@/network/poll'
import {
  fetchSessionState,
  forgetOnceRead,
  savePendingSession,
  type SessionGrant,
  type SessionState,
} from '@/session/keys/walletSession'
import {checkFace} from '@/features/account'
import {ConnectionError, StillValidating} from './newPinPages'
import {rejections} from './identityTexts'
import {showIdentityNotVerified, showVerificationFailure} from './rejectionPages'
import {goesOn, type Show} from './stage'

/**
 * The PIN travels with the session because each request for the state needs it.
 */
export type PendingSession = SessionGrant & {pin: string; identityToken: string}

type Verdict = {kind: 'active' | 'overdue' | 'offline'} | {kind: 'rejected'; code: string; message: string}

const pollEvery = 1000
const maxCheckMs = 60_000
/**
 * The 21st failure in a row ends polling as offline; an answer in between starts the count again.
 */
const allowedFailures = 20
const offline: Verdict = {kind: 'offline'}

/**
 * Takes the user's picture and waits for the wallet's verdict. "again" asks for a new session; after "failed" the user
 * has read why. Polling ends without a result as soon as `isWaiting` returns `false`.
 */
export async function checkIdentity(
  session: PendingSession,
  usesBiometrics: boolean,
  show: Show,
  isWaiting: () => boolean,
): Promise<'active' | 'again' | 'failed'> {
  // Read first, because the face check and the pages shown later can change which page is in
  // front.
  const page = pageInFront()
  firebaseGenericTag('billetera_video_selfie')
  const answer = await checkFace(session.identityToken)
  if (answer === undefined) return 'failed'
  // The answer is a string, so it has to be compared with `'true'`; a plain truth test would also
  // accept `'false'`.
  if (answer !== 'true') {
    await showIdentityNotVerified(show)
    return 'failed'
  }
  await savePendingSession(session, {usesBiometrics})
  let verdict = await awaitVerdict(session, isWaiting)
  // The wallet continues the check while the phone is offline, so only its state has to be requested again.
  while (verdict.kind === 'offline') {
    if (!(await goesOn(ConnectionError, show))) return 'failed'
    verdict = await awaitVerdict(session, isWaiting)
  }
  if (verdict.kind === 'active') return 'active'
  if (verdict.kind === 'rejected') {
    // Not awaited, so that the explanation appears without delay.
    void forgetOnceRead(session, page)
    return (await explainRejection(verdict, show)) ? 'again' : 'failed'
  }
  // Only `overdue` is left here. Whichever way the user leaves the page, the outcome is the same.
  await goesOn(StillValidating, show)
  return 'failed'
}

function awaitVerdict(session: PendingSession, isWaiting: () => boolean): Promise<Verdict> {
  return new Promise(resolve => {
    let failures = 0
    const askOnce = async () => {
      const check = await fetchSessionState(session, session.pin)
      // Tested after the request, so that a response arriving once the user has left is dropped.
      // The promise then stays pending, and `checkIdentity` goes no further.
      if (!isWaiting()) return 'done'
      const isAnswered = typeof check === 'object'
      failures = isAnswered ? 0 : failures + 1
      const verdict = isAnswered ? readVerdict(check) : failures > allowedFailures && offline
      if (!verdict) return 'again'
      resolve(verdict)
      return 'done'
    }
    // The last request decides: 50 answers followed by 2 failures count as offline, which offers a
    // retry, and not as overdue.
    const onLimit = () => resolve(failures ? offline : {kind: 'overdue'})
    poll(askOnce, {every: pollEvery, within: maxCheckMs, onLimit})
  })
}

/**
 * Any other state, such as `EN_PROCESO`, gives `undefined` and keeps the polling going.
 */
function readVerdict({state, rejection, message}: SessionState): Verdict | undefined {
  if (state === 'RECHAZADA') return {kind: 'rejected', code: rejection, message}
  return state === 'ACTIVA' ? {kind: 'active'} : undefined
}

/** Returns `true` when the user wants to try again. */
async function explainRejection({code, message}: {code: string; message: string}, show: Show): Promise<boolean> {
  if (code === '005') return goesOn(ConnectionError, show)
  // A known code wins over the wallet's message. An unknown code with a message gets a general
  // title and allows a retry.
  const rejection = rejections[code] ?? (message && {title: 'No pudimos crear tu PIN', message, canRetry: true})
  if (!rejection) return showIdentityNotVerified(show)
  if (rejection.event) firebaseGenericTag(rejection.event)
  return showVerificationFailure(rejection, show)
}
