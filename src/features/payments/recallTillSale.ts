import {recall} from '@/session/payments/payment'
import {nameOfQrSale, qrRoad} from './qr/qrRoad'
import {nameOfZumbraSale, zumbraRoad} from './zumbra/zumbraRoad'

export function recallTillSale(what: string, patience: {seconds: number}) {
  if (what.startsWith(nameOfQrSale(''))) return recall(qrRoad, what, patience)
  if (what.startsWith(nameOfZumbraSale(''))) return recall(zumbraRoad, what, patience)
  return undefined
}
