import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {askQrPayment, sendQrPayment, type QrPaymentError, type QrPaymentRequest} from './qrApi'

export const nameOfQrSale = (qrId: string) => `qr:${qrId}`

/** A sale at a partner's till. A request for its state may still return that of an earlier attempt. */
export const qrAdapter: PaymentAdapter<QrPaymentRequest, undefined, QrPaymentError> = {
  idOf: 'item',
  isOnce: true,
  seconds: 31,
  every: 1000,
  post: order => sendQrPayment(order),
  ask: ({id}) => askQrPayment(id),
}
