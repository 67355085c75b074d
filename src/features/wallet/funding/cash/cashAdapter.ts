import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {authorizeCashOperation, queryCashOperation, type CashError, type CashOperation} from './cashApi'

/** Cash deposits and withdrawals at a store. The id comes from the store's till, and belongs to a single operation. */
export const cashAdapter: PaymentAdapter<CashOperation, CashOperation, CashError> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 1000,
  post: (operation, _, pin) => authorizeCashOperation(operation, pin),
  ask: ({order}, pin) => queryCashOperation(order, pin),
}
