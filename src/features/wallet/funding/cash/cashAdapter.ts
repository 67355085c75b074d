import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {authorizeCashOperation, queryCashOperation, type CashError, type CashOperation} from './cashApi'

/** Cash in or out, which a till has begun and named: however often it is authorised, it counts once. */
export const cashAdapter: PaymentAdapter<CashOperation, CashOperation, CashError> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 1000,
  post: (operation, _, pin) => authorizeCashOperation(operation, pin),
  ask: ({order}, pin) => queryCashOperation(order, pin),
}
