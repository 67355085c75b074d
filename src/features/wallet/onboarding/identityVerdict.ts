/*
 * Waits for the outcome of an identity check and turns it into the `Validation` that
 * ValidationScreen shows. `awaitVerdict` polls the session state, `readVerdict` tells a final
 * answer from a pending one, and `explainRefusal` finds the texts for a rejection. The result is
 * logged along the way.
 */
import type {PageHandle} from '@/design/pageHandle'
import {poll} from '@/network/poll'
import {firebaseGenericTag} from '@/platform/analytics'
import {rememberPerson} from '@/session/perUser'
import {fetchSessionState, forgetOnceRead, type SessionGrant, type SessionState} from '@/session/keys/walletSession'
import {accountOpening, type Validation} from './AccountOpening'
import {logIdentityAnswer, logOnboardingView} from './onboardingEvents'

const noAccount = 'No pudimos crear tu cuenta Orvel Pay'

/**
 * Keyed by rejection code. A missing `canRetry` counts as false. Code '005' is left out because
 * `explainRefusal` handles it separately.
 */
const refusals: Record<string, {title: string; event?: string; canRetry?: boolean} | undefined> = {
  '001': {title: noAccount, event: 'billetera_validacion_nok_ci_no_vigente'},
  '002': {title: noAccount},
  '003': {title: noAccount, event: 'billetera_validacion_nok_menor_edad'},
  '004': {title: 'No pudimos validar tu identidad', event: 'billetera_validacion_nok', canRetry: true},
}

/** Returns the texts for a rejected identity check. */
function explainRefusal(code: string, message: string): Validation {
  const refusal = refusals[code]
  if (refusal?.event) firebaseGenericTag(refusal.event)
  if (refusal) return {kind: 'refused', title: refusal.title, message, canRetry: !!refusal.canRetry}
  // An unlisted code is shown with the message that came with it and may be retried; without a
  // message it becomes 'unverified'. Code '005' skips this branch and ends as 'failed', whatever
  // its message.
  if (code !== '005') {
    return message
      ? {kind: 'refused', title: 'No pudimos validar tu identidad', message, canRetry: true}
      : {kind: 'unverified'}
  }
  firebaseGenericTag('billetera_validacion_nok')
  return {kind: 'failed'}
}

/** Waits for the result of the identity check, which `page` shows. Returns `undefined` after a sign-out. */
export function awaitVerdict(
  page: PageHandle,
  session: SessionGrant,
  within: number,
  pin?: string,
): Promise<Validation | undefined> {
  // Taken before the first request, so that a change of user during the polling can be noticed.
  const isSamePerson = rememberPerson()
  return new Promise(resolve => {
    const askOnce = async () => {
      // With neither token nor secret there is nothing to ask with, so the check counts as failed
      // without a request.
      const check = session.token || session.secret ? await fetchSessionState(session, pin) : 'failed'
      const verdict = isSamePerson() ? readVerdict(check) : undefined
      // An undefined verdict has two meanings: still pending, or another person. Only the first
      // may poll again; the second falls through and resolves with `undefined`.
      if (isSamePerson() && !verdict) return 'again'
      // Tests the raw answer and not the verdict, so it also runs after a change of user. The
      // verdict doesn't wait for it.
      if (typeof check === 'object' && check.state === 'RECHAZADA') void forgetOnceRead(session, page)
      resolve(verdict)
      return 'done'
    }
    // A promise settles once, so whichever comes first counts, the verdict or the limit.
    poll(askOnce, {every: 2000, within, onLimit: () => resolve({kind: 'overdue'})})
  })
}

function readVerdict(check: SessionState | 'unanswered' | 'failed'): Validation | undefined {
  if (check === 'unanswered') return undefined
  const {isShort, data} = accountOpening()
  if (check === 'failed') {
    if (isShort) return {kind: 'unverified'}
    logOnboardingView('identityFailed')
    return {kind: 'unrecognised'}
  }
  const {state, rejection, message} = check
  if (state === 'ACTIVA') {
    if (!isShort) logIdentityAnswer('OK', {description: state, ocupacion: data.data.profesion})
    return {kind: 'passed'}
  }
  // Any state besides these two counts as pending: 'EN_PROCESO' is asked again until the limit
  // turns it into 'overdue'.
  if (state !== 'RECHAZADA') return undefined
  if (!isShort) logIdentityAnswer('NOK', {description: message || state})
  return explainRefusal(rejection, message)
}
