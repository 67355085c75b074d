import {tellSaleEnd} from '@/session/payments/earlierPayment'
import {openPayments, type Attempt} from '@/session/payments/openPayments'
import {recall, type RecallOptions} from '@/session/payments/recall'
import {nameOfQrSale, qrAdapter} from './qr/qrAdapter'
import {nameOfZumbraSale, zumbraAdapter} from './zumbra/zumbraAdapter'

export function recallTillSale(what: string, options: RecallOptions<unknown, unknown>) {
  if (what.startsWith(nameOfQrSale(''))) return recall(qrAdapter, what, options)
  if (what.startsWith(nameOfZumbraSale(''))) return recall(zumbraAdapter, what, options)
  return undefined
}

/**
 * For a user who scans a sale again whose payment is still open: tells them if it has gone well, since the till may only say
 * that its code is gone. Otherwise returns `false`, and home tells how the payment ends.
 */
export async function tellIfPaid(isScanned: (attempt: Attempt) => boolean): Promise<boolean> {
  const scanned = (await openPayments().all()).find(isScanned)
  const end = scanned && (await recallTillSale(scanned.what, {seconds: 0, takes: ({kind}) => kind === 'paid'}))
  if (end?.kind !== 'paid') return false
  await tellSaleEnd(end.words, true)
  return true
}
