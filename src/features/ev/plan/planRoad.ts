import {reasonOf} from '@/network/operation'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {stateAfterOrder, type Road} from '@/session/payments/road'
import {planRequest, subscribePlan} from '../evApi'

type PlanOrder = {planId: string; method: PaymentMethod}

/** The first month of the plan. Nobody has two plans at a time: the person's own state tells how it stands. */
export const planRoad: Road<PlanOrder, undefined, string> = {
  idOf: 'thing',
  isOnce: true,
  seconds: 120,
  every: 2000,
  post: async ({planId, method}) => stateAfterOrder(await subscribePlan(planId, method), reasonOf),
  async ask() {
    const answer = await planRequest()
    if (answer.kind !== 'answer') return {kind: 'silent'}
    const {planPayment, plan} = answer.data
    if (planPayment === 'payed') return {kind: 'paid', receipt: undefined}
    if (planPayment === 'rejected') return {kind: 'refused', refusal: ''}
    return planPayment === 'noapply' && plan === 'basic' ? {kind: 'unknown'} : {kind: 'running'}
  },
}
