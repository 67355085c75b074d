import {makeAutoObservable, runInAction} from 'mobx'
import type {Answer} from '../../../network/operation'
import {pay, type PaymentState} from '../../../session/payments/payment'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import {canPayCharge} from '../chargePaymentMethod'
import {retryPayment, tellProblem, type ChargeSession} from '../evApi'
import {logEvView} from '../evEvents'
import type {FollowedCharge} from './FollowedCharge'

/** How far the money for a charge is. */
export type PaymentStep =
  | 'paying'
  | 'paid'
  /** A debt of an earlier charge is paid. */
  | 'debtPaid'
  | 'paymentPending'
  | 'paymentFailed'
  /** Nobody could say in time whether it has been paid. */
  | 'paymentUnclear'

/** What the next page offers once a debt is paid. */
export type DebtOrigin = 'charger' | 'map'

const period = 2000
/** The bank takes seconds. */
const questions = 60
/** How long a payment may take to reach the back end, in questions. */
const lateQuestions = 5

/** The money for a charge: the back end collects it by itself, and what it can't collect the person pays later. */
export class ChargePayment {
  isPaying = false
  debtOrigin: DebtOrigin | undefined = undefined
  /** With what it was tried again in vain: only something else can help. */
  private refusedMethodId = ''

  constructor(
    private readonly charge: FollowedCharge,
    private readonly show: (step: PaymentStep) => void,
  ) {
    makeAutoObservable<this, 'charge' | 'show'>(this, {charge: false, show: false}, {autoBind: true})
  }

  forget() {
    this.debtOrigin = undefined
    this.refusedMethodId = ''
  }

  canRetryWith(method: PaymentMethod | undefined): method is PaymentMethod {
    return canPayCharge(method) && method.code !== this.refusedMethodId && !this.isPaying
  }

  /** Follows what the back end has begun by itself. */
  watch({wasStopped = false} = {}) {
    this.show('paying')
    logEvView('validation')
    let asked = 0
    this.charge.follow(answer => {
      const outcome = outcomeOf(answer)
      if (outcome !== 'running') this.showOutcome(outcome, wasStopped)
      else if (++asked < questions) return 'again'
      else this.show('paymentUnclear')
      return 'done'
    }, period)
  }

  /** Pays what is still owed, once, however often it is tapped. */
  async settle(method: PaymentMethod | undefined, origin?: DebtOrigin) {
    const {charge} = this
    this.debtOrigin = origin ?? this.debtOrigin
    if (!canPayCharge(method)) return this.show('paymentFailed')
    this.isPaying = true
    this.show('paying')
    logEvView('validation')
    let isSent = false
    let patience = 0
    const outcome = await pay<void, string>({
      what: `carga:${charge.id}`,
      newId: () => charge.id,
      send: async () => {
        isSent = true
        const answer = await retryPayment(method)
        // It may still be on its way.
        if (answer.kind === 'lost') patience = lateQuestions
        return answer.kind === 'refused' ? {kind: 'refused', refusal: answer.message} : {kind: 'running'}
      },
      ask: async (): Promise<PaymentState<void, string>> => {
        const outcome = outcomeOf(await charge.ask())
        if (outcome === 'running') return {kind: 'running'}
        if (outcome === 'paid') return {kind: 'paid', receipt: undefined}
        // It is an earlier try that has come to nothing.
        if (!isSent) return {kind: 'unknown'}
        return patience-- > 0 ? {kind: 'running'} : {kind: 'refused', refusal: ''}
      },
      every: period,
      times: questions,
    })
    runInAction(() => {
      this.isPaying = false
      if (outcome.kind === 'refused' && !origin) this.refusedMethodId = method.code
    })
    if (outcome.kind === 'running') return this.show('paymentUnclear')
    if (outcome.kind === 'refused' && outcome.refusal) await tellProblem(outcome.refusal)
    this.showOutcome(outcome.kind)
  }

  private showOutcome(outcome: 'paid' | 'refused', wasStopped = false) {
    if (outcome === 'paid') {
      logEvView('paid')
      return this.show(this.debtOrigin ? 'debtPaid' : 'paid')
    }
    const waits = wasStopped && this.charge.session?.payment === 'pending'
    logEvView(waits ? 'pending' : 'rejected')
    this.show(waits ? 'paymentPending' : 'paymentFailed')
  }
}

function outcomeOf(answer: Answer<ChargeSession>): 'paid' | 'refused' | 'running' {
  if (answer.kind !== 'answer') return 'running'
  const {payment} = answer.data
  if (payment === 'payed' || payment === 'notCharged') return 'paid'
  return payment === 'pay' || payment === 'paying' ? 'running' : 'refused'
}
