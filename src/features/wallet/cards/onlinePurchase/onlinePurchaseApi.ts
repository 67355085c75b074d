import {showWaiting} from '@/design/waiting'
import {payOnce} from '@/session/payments/payment'
import {requestPinFromUser} from '@/features/pin'
import {leaveIfClosed} from '../../changeWallet'
import type {Unclear} from '../../operations/tellItTakesLong'
import {askPurchase, onlinePurchaseAdapter, type OnlinePurchase, type PurchaseDecision} from './onlinePurchaseAdapter'

export {isPending, type OnlinePurchase, type PurchaseDecision} from './onlinePurchaseAdapter'

/**
 * Loads the purchase with the shop's code, or the one that waits for the user's approval. It may be decided already,
 * because the response to the decision may have been lost.
 */
export const fetchPendingPurchase = async (code: string) => leaveIfClosed(await askPurchase(code))

type Decided =
  | {kind: 'decided'; purchase: OnlinePurchase}
  /** The user has not given the PIN. */
  | {kind: 'cancelled'}
  /** It is unknown which decision the shop has received. */
  | Unclear
  | {kind: 'refused'; reason: string}

/** Sends the user's decision. An earlier decision stands: the returned purchase tells which it was. */
export async function sendPurchaseDecision(purchase: OnlinePurchase, decision: PurchaseDecision): Promise<Decided> {
  const {id, codigo_qr: code, monto, nombre_fantasia_comercio: merchant} = purchase
  const {pinStatus, pin} = await requestPinFromUser()
  if (pinStatus !== 'valid') return {kind: 'cancelled'}
  const outcome = await payOnce(onlinePurchaseAdapter, {
    // The shop accepts one decision, so that approving and cancelling share one payment.
    what: `online-purchase:${id}`,
    id,
    order: {code, decision},
    total: decision === 'APROBADA' ? Number(monto.replace(/\D/g, '')) : 0,
    words: `${merchant} ${monto}, ${decision === 'APROBADA' ? 'autorizada' : 'rechazada'}`,
    price: 'fixed',
    pin,
  }).finally(showWaiting())
  if (outcome.kind === 'notPaid') return {kind: 'cancelled'}
  if (outcome.kind === 'paid') return {kind: 'decided', purchase: {...purchase, ...outcome.receipt}}
  if (outcome.kind === 'refused') return {kind: 'refused', reason: outcome.refusal}
  return {kind: 'unclear', message: outcome.message}
}
