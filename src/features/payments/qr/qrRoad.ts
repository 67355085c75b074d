import type {Road} from '@/session/payments/road'
import {askQrPayment, sendQrPayment, type QrPaymentError, type QrPaymentRequest} from './qrApi'

export const nameOfQrSale = (qrId: string) => `qr:${qrId}`

/** A sale at a partner's till. Asked for, it may still tell of the former try. */
export const qrRoad: Road<QrPaymentRequest, undefined, QrPaymentError> = {
  idOf: 'thing',
  isOnce: true,
  seconds: 31,
  every: 1000,
  post: order => sendQrPayment(order),
  ask: ({id}) => askQrPayment(id),
}
