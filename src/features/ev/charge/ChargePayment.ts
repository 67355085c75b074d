import {makeAutoObservable, runInAction} from 'mobx'
import {resultOf} from '@/network/operation'
import {payOnce, type OutcomeOfOne} from '@/session/payments/payment'
import {recall} from '@/session/payments/recall'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {canPayCharge} from '../chargePaymentMethod'
import {tellProblem, type ChargeSession} from '../evApi'
import {logEvView} from '../evEvents'
import {chargeDebtAdapter, isOwed, isPaid} from './chargeDebtAdapter'
import type {FollowedCharge} from './FollowedCharge'

export type PaymentStep =
  | 'paying'
  | 'paid'
  /** The debt for an earlier charge is paid. */
  | 'debtPaid'
  | 'paymentPending'
  | 'paymentFailed'
  /** The result is still unknown after the wait. */
  | 'paymentUnclear'

export const totalUnknown = 'No pudimos saber cuánto debes por tu última carga. Inténtalo más tarde.'

/** The page from which the user pays a debt. It decides what the next page offers. */
export type DebtOrigin = 'charger' | 'map'

const period = 2000
/** Requests after which the wait ends. The bank usually takes seconds. */
const maxPolls = 60
/** Requests in a row without a response after which the user no longer waits. */
const maxLost = 10

/** The payment of a charge. The back end collects it automatically; the user pays what could not be collected. */
export class ChargePayment {
  isPaying = false
  /** The back end's latest message about a payment in process. */
  message: string | undefined = undefined
  debtOrigin: DebtOrigin | undefined = undefined
  /** The method that was refused last. Paying again needs another one. */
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

  /** Follows the automatic payment. */
  watch({wasStopped = false} = {}) {
    this.show('paying')
    this.message = undefined
    logEvView('validation')
    let asked = 0
    let lost = 0
    this.charge.follow(answer => {
      const session = resultOf(answer)
      lost = session ? 0 : lost + 1
      if (session && isPaid(session)) this.showOutcome('paid')
      else if (session && isOwed(session)) this.showOutcome('refused', wasStopped)
      else if (++asked < maxPolls && lost <= maxLost) return 'again'
      else this.show('paymentUnclear')
      return 'done'
    }, period)
  }

  /** Pays the debt for a charge that could not be collected automatically. */
  async settle(method: PaymentMethod | undefined, origin?: DebtOrigin) {
    const {charge} = this
    this.debtOrigin = origin ?? this.debtOrigin
    if (!canPayCharge(method)) return this.show('paymentFailed')
    this.isPaying = true
    this.show('paying')
    logEvView('validation')
    const total = charge.session?.total ?? resultOf(await charge.ask())?.total
    if (total === undefined) {
      runInAction(() => (this.isPaying = false))
      await tellProblem(totalUnknown)
      return this.show('paymentFailed')
    }
    const outcome = await payOnce(chargeDebtAdapter, {
      what: nameOfDebt(charge.id),
      id: charge.id,
      order: {chargeId: charge.id, method},
      total,
      words: paymentInWords(total, withMethod(method)),
      price: 'fixed',
      isToldByCaller: true,
    })
    runInAction(() => {
      this.isPaying = false
      if (outcome.kind === 'refused' && !origin) this.refusedMethodId = method.code
    })
    await this.tell(outcome)
  }

  /** Requests the state of the payment again, without paying. */
  async askAgain() {
    this.show('paying')
    const state = await recall(chargeDebtAdapter, nameOfDebt(this.charge.id), {isBrief: true})
    if (state.kind === 'none' || state.kind === 'givenUp') this.watch()
    else await this.tell(state)
  }

  private async tell(outcome: OutcomeOfOne<ChargeSession, string>) {
    this.message = outcome.kind === 'running' ? outcome.message : undefined
    if (outcome.kind === 'running') return this.show('paymentUnclear')
    if (outcome.kind === 'notPaid') return this.show('paymentFailed')
    if (outcome.kind === 'paid') this.charge.take(outcome.receipt)
    else {
      // The order is also refused while another phone pays the same debt.
      if (resultOf(await this.charge.ask())?.payment === 'paying') return this.watch()
      if (outcome.refusal) await tellProblem(outcome.refusal)
    }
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

const nameOfDebt = (chargeId: string) => `carga:${chargeId}`
