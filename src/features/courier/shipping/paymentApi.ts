import {done} from '@/network/operation'
import {
  readMissingState,
  readOrderResponse,
  type OrderEvidence,
  type PaymentEvidence,
} from '@/session/payments/paymentAdapter'
import {or, orUnreadable, record, text} from '@/values/records'
import {askCourier} from '../courierApi'
import {fetchShipmentDetail} from './receipt/shipmentDetailApi'

/** "notStarted" when the back end did not even try to take the money. */
export type Refusal = {reason: 'notStarted' | 'noBalance' | 'declined' | 'failed'; message: string}

export async function startShipmentPayment(body: Record<string, unknown>): Promise<OrderEvidence<never, Refusal>> {
  const answer = await askCourier('motorpagoenvios_inicio_post', body, done)
  return readOrderResponse(answer, ({message}) => ({reason: 'notStarted', message}))
}

const reasons: Record<string, Refusal['reason']> = {1: 'noBalance', 2: 'declined'}
const readEnd = record({response_code: or(text, ''), user_message: orUnreadable(text, '')})

/** Returns whether the back end has a parcel under this payment's id that was paid, or that its receiver will pay. */
async function hasShipment(id: string, isPaidByReceiver: boolean): Promise<boolean> {
  const answer = await fetchShipmentDetail({id})
  if (answer.kind !== 'answer') return false
  return answer.data.kind === 'receipt' || answer.data.isPaid || isPaidByReceiver
}

type Payment = {id: string; isTaken: boolean; isPaidByReceiver: boolean}

/** Requests the state of a payment. The receipt is its id. */
export async function queryShipmentPayment({
  id,
  isTaken,
  isPaidByReceiver,
}: Payment): Promise<PaymentEvidence<string, Refusal>> {
  const answer = await askCourier('envios_estadoconsulta_get', {transaccion_id: id}, (data, at) =>
    readEnd(data ?? {}, at),
  )
  const message = answer.kind === 'answer' ? answer.data.user_message : ''
  if (answer.kind === 'answer') {
    const reason = reasons[answer.data.response_code]
    if (reason) return {kind: 'refused', refusal: {reason, message}}
    // An approved payment has no data. A message without a known code may be the reason of a refusal.
    if (isTaken && !message) return {kind: 'paid', receipt: id}
  }
  const refused = answer.kind === 'refused' && ['400', '409', '422'].includes(answer.code) && answer
  if (answer.kind !== 'answer' && !refused) return readMissingState(answer)
  // The back end may send the same response for an unknown id, so the parcel's record decides.
  if (await hasShipment(id, isPaidByReceiver)) return {kind: 'paid', receipt: id}
  return isTaken && refused
    ? {kind: 'refused', refusal: {reason: 'failed', message: refused.message}}
    : {kind: 'nothing', message}
}
