import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {askQrPayment, sendQrPayment, type QrPaymentError, type QrPaymentRequest} from './qrApi'

export const nameOfQrSale = (qrId: string) => `qr:${qrId}`

/** A sale at a partner's till. Asked for, it may still tell of the former try. */
export const qrAdapter: PaymentAdapter<QrPaymentRequest, undefined, QrPaymentError> = {
  idOf: 'item',
  isOnce: true,
  seconds: 31,
  every: 1000,
  post: order => sendQrPayment(order),
  ask: ({id}) => askQrPayment(id),
}
