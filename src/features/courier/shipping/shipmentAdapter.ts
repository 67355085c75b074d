import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {queryShipmentPayment, startShipmentPayment, type Refusal} from './paymentApi'

/** A parcel, paid by its sender or registered for its receiver to pay. The receipt is the id. */
export const shipmentAdapter: PaymentAdapter<{body: Record<string, unknown>}, string, Refusal> = {
  idOf: 'attempt',
  isOnce: true,
  seconds: 62,
  every: 2000,
  post: ({body}) => startShipmentPayment(body),
  ask: ({id, isTaken, order}) => queryShipmentPayment({id, isTaken, isPaidByReceiver: order.body.flagPago === false}),
}
