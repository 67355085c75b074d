import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {authorizeCashOperation, queryCashOperation, type CashError, type CashOperation} from './cashApi'

/** Cash deposits and withdrawals. The id comes from the till, and each operation counts once. */
export const cashAdapter: PaymentAdapter<CashOperation, CashOperation, CashError> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 1000,
  post: (operation, _, pin) => authorizeCashOperation(operation, pin),
  ask: ({order}, pin) => queryCashOperation(order, pin),
}
