import {reasonOf} from '@/network/operation'
import {stateAfterOrder, type PaymentState, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {getChargeStatus, retryPayment, type ChargeSession} from '../evApi'

type ChargeOrder = {chargeId: string; method: PaymentMethod}

export function paymentOf(session: ChargeSession): PaymentState<ChargeSession, string> {
  const {payment} = session
  if (payment === 'payed' || payment === 'notCharged') return {kind: 'paid', receipt: session}
  return payment === 'pay' || payment === 'paying' ? {kind: 'running'} : {kind: 'refused', refusal: ''}
}

/** A charge that the back end could not collect by itself. It pays the one that waits, and tells how that stands. */
export const chargeDebtAdapter: PaymentAdapter<ChargeOrder, ChargeSession, string> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 2000,
  post: async ({method}) => stateAfterOrder(await retryPayment(method), reasonOf),
  async ask({order}) {
    const answer = await getChargeStatus(order.chargeId)
    return answer.kind === 'answer' ? paymentOf(answer.data) : {kind: 'silent'}
  },
}
