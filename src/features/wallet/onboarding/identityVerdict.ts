import {poll} from '../../../network/poll'
import {firebaseGenericTag} from '../../../platform/analytics'
import {rememberPerson} from '../../../session/perUser'
import {fetchSessionState, type SessionGrant} from '../../../session/keys/walletSession'
import type {Validation} from './AccountOpening'

const noAccount = 'No pudimos crear tu cuenta Orvel Pay'

const refusals: Record<string, {title: string; event?: string; canRetry?: boolean} | undefined> = {
  '001': {title: noAccount, event: 'billetera_validacion_nok_ci_no_vigente'},
  '002': {title: noAccount},
  '003': {title: noAccount, event: 'billetera_validacion_nok_menor_edad'},
  '004': {title: 'No pudimos validar tu identidad', event: 'billetera_validacion_nok', canRetry: true},
}

/** What the wallet's refusal means for the person, told by its code. */
export function explainRefusal(code: string, message: string): Validation {
  const refusal = refusals[code]
  if (refusal?.event) firebaseGenericTag(refusal.event)
  if (refusal) return {kind: 'refused', title: refusal.title, message, canRetry: !!refusal.canRetry}
  if (code !== '005') return {kind: 'unverified'}
  firebaseGenericTag('billetera_validacion_nok')
  return {kind: 'failed'}
}

type Verdict = {validation: Validation; /** In the words of the wallet. */ description: string}

/** Waits for what the wallet makes of the pictures; nothing when the person who asked has left. */
export function awaitVerdict(session: SessionGrant, within: number, pin?: string): Promise<Verdict | undefined> {
  const isSamePerson = rememberPerson()
  return new Promise(resolve => {
    const askOnce = async () => {
      const check = await fetchSessionState(session, pin)
      const verdict = !isSamePerson() ? undefined : check && readVerdict(check)
      if (isSamePerson() && !verdict) return 'again'
      resolve(verdict)
      return 'done'
    }
    const onLimit = () => resolve({validation: {kind: 'overdue'}, description: ''})
    poll(askOnce, {every: 2000, within, onLimit})
  })
}

function readVerdict({state, rejection, message}: {state: string; rejection: string; message: string}) {
  if (state === 'ACTIVA') return {validation: {kind: 'passed'}, description: state} satisfies Verdict
  if (state !== 'RECHAZADA') return undefined
  return {validation: explainRefusal(rejection, message), description: message || state}
}
