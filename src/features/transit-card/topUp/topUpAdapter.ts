/*
 * Connects the shared payment flow to the top-up requests: `post` creates a top-up under an id,
 * and `ask` looks up its state by id.
 */
import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {createZezTopUp, getZezTopUpStatus, type ZezPayment} from '../zezApi'

type TopUpOrder = {cardId: string; pesos: number; payment: ZezPayment}

export const topUpAdapter: PaymentAdapter<TopUpOrder, string, string> = {
  idOf: 'attempt',
  isOnce: false,
  seconds: 120,
  secondsToAccept: 120,
  every: 4000,
  post: ({cardId, pesos, payment}, id) => createZezTopUp(id, cardId, pesos, payment),
  ask: ({id}) => getZezTopUpStatus(id),
}
