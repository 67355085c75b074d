import {payOnce} from '@/session/payments/payment'
import {requestPinFromUser} from '@/features/pin'
import {leaveIfClosed} from '../../changeWallet'
import {askPurchase, onlinePurchaseAdapter, type OnlinePurchase, type PurchaseDecision} from './onlinePurchaseAdapter'

export {isPending, type OnlinePurchase, type PurchaseDecision} from './onlinePurchaseAdapter'

/**
 * What waits for the person's word, by the shop's code or without one. Whoever comes back to a purchase that they have
 * decided gets that too: they may not have heard of it.
 */
export const fetchPendingPurchase = async (code: string) => leaveIfClosed(await askPurchase(code))

type Decided =
  | {kind: 'decided'; purchase: OnlinePurchase}
  /** The PIN is asked for each time, and was not given. */
  | {kind: 'cancelled'}
  /** Nobody knows what the shop has been told. */
  | {kind: 'unclear'}
  | {kind: 'refused'; reason: string}

/** An earlier decision stands: the purchase says which it was. */
export async function sendPurchaseDecision(purchase: OnlinePurchase, decision: PurchaseDecision): Promise<Decided> {
  const {id, codigo_qr: code, monto, nombre_fantasia_comercio: merchant} = purchase
  const {pinStatus, pin} = await requestPinFromUser()
  if (pinStatus !== 'valid') return {kind: 'cancelled'}
  const outcome = await payOnce(onlinePurchaseAdapter, {
    // Once the shop has been told something, nothing else can be said.
    what: `online-purchase:${id}`,
    id,
    order: {code, decision},
    total: Number(monto.replace(/\D/g, '')),
    words: `${merchant} ${monto}, ${decision === 'APROBADA' ? 'autorizada' : 'rechazada'}`,
    price: 'fixed',
    pin,
  })
  if (outcome.kind === 'unsent') return {kind: 'cancelled'}
  if (outcome.kind === 'paid') return {kind: 'decided', purchase: {...purchase, ...outcome.receipt}}
  return outcome.kind === 'refused' ? {kind: 'refused', reason: outcome.refusal} : {kind: 'unclear'}
}
