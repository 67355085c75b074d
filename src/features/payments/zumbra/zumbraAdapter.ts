import type {Attempt} from '@/session/payments/openPayments'
import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {
  confirmZumbraPayment,
  defineZumbraPayment,
  type ZumbraOrder,
  type ZumbraReceipt,
  type ZumbraRefusal,
} from './zumbraApi'

/** `code` is the scanned code of the till. It finds the payment when the user scans the till again. */
type ScannedOrder = ZumbraOrder & {code?: string}

export const nameOfZumbraSale = (id: number | '') => `zumbra:${id}`

export const isZumbraSale =
  (code: string) =>
  ({what, order}: Attempt) =>
    what.startsWith(nameOfZumbraSale('')) && (order as ScannedOrder | null)?.code === code.toUpperCase()

/** A sale at a till of the earlier payment app. A request for its state may still return that of an earlier attempt. */
export const zumbraAdapter: PaymentAdapter<ScannedOrder, ZumbraReceipt, ZumbraRefusal> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 500,
  post: ({CodigoTrx, IdFormaPago, propina}) => defineZumbraPayment({CodigoTrx, IdFormaPago, propina}),
  ask: ({order}) => confirmZumbraPayment(order.CodigoTrx),
}
