import {tellSaleEnd} from '@/session/payments/paymentMessages'
import {openPayments, type Attempt} from '@/session/payments/openPayments'
import {recall, type RecallOptions} from '@/session/payments/recall'
import {nameOfQrSale, qrAdapter} from './qr/qrAdapter'
import {nameOfZumbraSale, zumbraAdapter} from './zumbra/zumbraAdapter'

export function findEarlierTillSale(what: string, options: RecallOptions<unknown, unknown>) {
  if (what.startsWith(nameOfQrSale(''))) return recall(qrAdapter, what, options)
  if (what.startsWith(nameOfZumbraSale(''))) return recall(zumbraAdapter, what, options)
  return undefined
}

/**
 * Called when the user scans a sale again whose payment has no known result. If the payment has succeeded, tells the
 * user so, because the till may only say that its code is no longer valid. Otherwise returns `false`, and the user
 * reads the result on home.
 */
export async function tellIfPaid(isScanned: (attempt: Attempt) => boolean): Promise<boolean> {
  const scanned = (await openPayments().all()).find(isScanned)
  const end = scanned && (await findEarlierTillSale(scanned.what, {seconds: 0, mayForget: ({kind}) => kind === 'paid'}))
  if (end?.kind !== 'paid') return false
  await tellSaleEnd(end.words, true)
  return true
}
