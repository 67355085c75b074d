import {reasonOf} from '@/network/operation'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {stateAfterOrder, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import {planRequest, subscribePlan} from '../evApi'

type PlanOrder = {planId: string; method: PaymentMethod}

/** The first month of the plan. Nobody has two plans at a time: the person's own state tells how it stands. */
export const planAdapter: PaymentAdapter<PlanOrder, undefined, string> = {
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: 2000,
  post: async ({planId, method}) => stateAfterOrder(await subscribePlan(planId, method), reasonOf),
  async ask({isTaken}) {
    const answer = await planRequest()
    if (answer.kind !== 'answer') return {kind: 'silent'}
    const {planPayment, plan} = answer.data
    if (planPayment === 'pay' || planPayment === 'paying') return {kind: 'running'}
    if (planPayment === 'rejected') return {kind: 'refused', refusal: ''}
    // Of who has no plan, any other word tells of the one that they had.
    if (plan === 'basic' && !isTaken) return {kind: 'unknown'}
    return planPayment === 'payed' ? {kind: 'paid', receipt: undefined} : {kind: 'running'}
  },
}
