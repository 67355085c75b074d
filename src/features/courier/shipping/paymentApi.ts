import {done} from '@/network/operation'
import {stateAfterOrder, stateWithoutEnd, type PaymentState} from '@/session/payments/paymentAdapter'
import {looseRecord as record, words} from '@/values/records'
import {askCourier} from '../courierApi'

/** "notStarted" when the back end did not even try to take the money. */
export type Refusal = {reason: 'notStarted' | 'noBalance' | 'declined' | 'failed'; message: string}

export async function startShipmentPayment(body: Record<string, unknown>): Promise<PaymentState<never, Refusal>> {
  const answer = await askCourier('motorpagoenvios_inicio_post', body, done, {showLoader: true})
  return stateAfterOrder(answer, ({message}) => ({reason: 'notStarted', message}))
}

const reasons: Record<string, Refusal['reason']> = {1: 'noBalance', 2: 'declined'}
const readEnd = record({response_code: words, user_message: words})

export async function queryShipmentPaymentStatus(transaccion_id: string): Promise<PaymentState<true, Refusal>> {
  const answer = await askCourier('envios_estadoconsulta_get', {transaccion_id}, readEnd)
  if (answer.kind === 'answer') {
    const {response_code, user_message: message} = answer.data
    const reason = reasons[response_code]
    return reason ? {kind: 'refused', refusal: {reason, message}} : {kind: 'paid', receipt: true}
  }
  const refuses = answer.kind === 'refused' && ['400', '409', '422'].includes(answer.code)
  return refuses ? {kind: 'refused', refusal: {reason: 'failed', message: answer.message}} : stateWithoutEnd(answer)
}
