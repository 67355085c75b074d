import {openPayments, type Attempt} from '@/session/payments/openPayments'
import {recall, type RecallOptions} from '@/session/payments/recall'
import {nameOfQrSale, qrAdapter} from './qr/qrAdapter'
import {nameOfZumbraSale, zumbraAdapter} from './zumbra/zumbraAdapter'

export function recallTillSale(what: string, options: RecallOptions<unknown, unknown>) {
  if (what.startsWith(nameOfQrSale(''))) return recall(qrAdapter, what, options)
  if (what.startsWith(nameOfZumbraSale(''))) return recall(zumbraAdapter, what, options)
  return undefined
}

/** Whoever scans a sale again that they have paid hears it from the till: home need not tell them as well. */
export async function hearFromTill(isScanned: (attempt: Attempt) => boolean): Promise<void> {
  const scanned = (await openPayments().all()).find(isScanned)
  if (scanned) await recallTillSale(scanned.what, {seconds: 0, takes: ({kind}) => kind === 'paid'})
}
