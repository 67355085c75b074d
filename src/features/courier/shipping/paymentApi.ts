import {done, reasonOf, type Answer} from '@/network/operation'
import type {PaymentState} from '@/session/payments/road'
import {or, record, text, whole} from '@/values/records'
import {askCourier} from '../courierApi'

/** "notStarted" when the back end did not even try to take the money. */
export type Refusal = {reason: 'notStarted' | 'noBalance' | 'declined' | 'failed'; message: string}

/** What the back end itself says no to; a gateway's trouble or an ended session says nothing of the money. */
const refuses = (answer: Answer<unknown>) => answer.kind === 'refused' && ['400', '409', '422'].includes(answer.code)
/** The order has not even got in. */
const isTurnedAway = (answer: Answer<unknown>) => answer.kind === 'refused' && !answer.code

export async function startShipmentPayment(body: Record<string, unknown>): Promise<PaymentState<never, Refusal>> {
  const answer = await askCourier('motorpagoenvios_inicio_post', body, done, {showLoader: true})
  if (answer.kind === 'answer') return {kind: 'running'}
  return refuses(answer) || isTurnedAway(answer)
    ? {kind: 'refused', refusal: {reason: 'notStarted', message: reasonOf(answer)}}
    : {kind: 'silent'}
}

const reasons: Record<number, Refusal['reason']> = {1: 'noBalance', 2: 'declined'}
const readEnd = record({response_code: or(whole, 0), user_message: or(text, '')})

export async function queryShipmentPaymentStatus(transaccion_id: string): Promise<PaymentState<true, Refusal>> {
  const answer = await askCourier('envios_estadoconsulta_get', {transaccion_id}, readEnd)
  if (answer.kind === 'answer') {
    const {response_code, user_message: message} = answer.data
    const reason = reasons[response_code]
    return reason ? {kind: 'refused', refusal: {reason, message}} : {kind: 'paid', receipt: true}
  }
  const code = answer.kind === 'refused' && answer.code
  if (code === '206') return {kind: 'running'}
  if (code === '404') return {kind: 'unknown'}
  return refuses(answer) ? {kind: 'refused', refusal: {reason: 'failed', message: reasonOf(answer)}} : {kind: 'silent'}
}
