import {reasonOf} from '@/network/operation'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {readOrderResponse, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import {subscribePlan, userRequestForPlan, type EvUserStatus} from '../evApi'
import {showsThisOrder} from '../showsThisOrder'

type PlanOrder = {planId: string; method: PaymentMethod}

/** Returns whether the present plan is paid. Without a plan, "paid" describes the previous one. */
export const hasPaidPlan = ({plan, planPayment}: EvUserStatus) =>
  planPayment === 'payed' && plan !== undefined && plan !== 'basic' && plan !== 'unknown'

/** The payment of the plan's first month. A user has one plan at a time, so that their status shows its state. */
export const planAdapter: PaymentAdapter<PlanOrder, undefined, string> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 2000,
  takesRepetitionAsNew: true,
  post: async ({planId, method}) => readOrderResponse(await subscribePlan(planId, method), reasonOf),
  async ask(attempt) {
    const answer = await userRequestForPlan()
    if (answer.kind !== 'answer') return {kind: 'nothing', noResponse: true}
    const {plan, planPayment} = answer.data
    if (hasPaidPlan(answer.data)) return {kind: 'paid', receipt: undefined}
    if (planPayment === 'rejected' && showsThisOrder(attempt)) return {kind: 'refused', refusal: ''}
    const isInProcess = planPayment === 'pay' || planPayment === 'paying'
    const isKnown = plan === 'basic' && planPayment !== 'unknown'
    return isKnown && !isInProcess ? {kind: 'nothing', notFound: true} : {kind: 'nothing', isInProcess}
  },
}
