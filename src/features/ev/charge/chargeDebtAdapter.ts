import {reasonOf} from '@/network/operation'
import {readOrderResponse, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {getChargeStatus, retryPayment, type ChargeSession} from '../evApi'
import {showsThisOrder} from '../showsThisOrder'

type ChargeOrder = {chargeId: string; method: PaymentMethod}

export const isPaid = ({payment}: ChargeSession) => payment === 'payed' || payment === 'notCharged'
/** The bank has refused the last try: the user still owes the charge. */
export const isOwed = ({payment}: ChargeSession) => payment === 'pending' || payment === 'rejected'

/** A charge that the back end could not collect by itself. The order names no charge: it pays the one that is owed. */
export const chargeDebtAdapter: PaymentAdapter<ChargeOrder, ChargeSession, string> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 2000,
  takesRepetitionAsNew: true,
  post: async ({method}) => readOrderResponse(await retryPayment(method), reasonOf),
  async ask(attempt) {
    const answer = await getChargeStatus(attempt.order.chargeId)
    if (answer.kind !== 'answer') return {kind: 'nothing', noResponse: true}
    if (isPaid(answer.data)) return {kind: 'paid', receipt: answer.data}
    if (!isOwed(answer.data)) return {kind: 'nothing', isInProcess: true}
    return showsThisOrder(attempt) ? {kind: 'refused', refusal: ''} : {kind: 'nothing', notFound: true}
  },
}
