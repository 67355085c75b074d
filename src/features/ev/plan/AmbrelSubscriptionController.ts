import {makeAutoObservable, runInAction} from 'mobx'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {Loadable} from '@/design/loading/Loadable'
import {showAlert} from '@/design/dialogs'
import {openRoute, replaceRoute} from '@/design/navigation'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {makeChange, tellUnknown, tellUnmade} from '@/network/change'
import {reasonOf, resultOf, type Answer} from '@/network/operation'
import {preferences} from '@/platform/preferences'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {payOnce, type OutcomeOfOne} from '@/session/payments/payment'
import {askAgain, endSeenPayments} from '@/session/payments/recall'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {perFlow} from '@/session/perFlow'
import {perUser} from '@/session/perUser'
import {isCard, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {termsKey} from '../terms'
import {canPayCharge} from '../chargePaymentMethod'
import {
  changePlanPaymentMethod,
  getPlans,
  problem,
  tellProblem,
  unsubscribePlan,
  userRequestForPlan,
  type EvUserStatus,
  type PlanSummary,
} from '../evApi'
import {logCharging, logEvView} from '../evEvents'
import {planTitle} from './PlanProduct'
import {hasPaidPlan, planAdapter} from './planAdapter'

type OriginKind = 'home' | 'landing' | 'charge'

/** The page from which the user has opened the plan. The pages of the plan return to it while it is open. */
export const planOrigin = perFlow<{kind: OriginKind; page?: PageHandle}>(() => ({kind: 'home'}))

const originHere = (kind: OriginKind) => ({kind, page: pageInFront()})

const noCard: PaymentMethod = {
  code: '',
  kind: 'unknown',
  name: 'Sin Tarjeta',
  lastDigits: '',
  favouriteSince: '',
  description: '',
}

const ends = {paid: 'paid', refused: 'rejected', running: 'unclear', notPaid: 'signUp'} as const

const nameOfPlan = (id: string) => `plan:${id}`

/** Milliseconds until the bank has decided about an order. */
const maxBankMs = 300_000

/**
 * Requests the user's status. Once it shows how an earlier payment ended, that payment no longer counts as open, even
 * if its response was lost: the next order is a new one.
 */
async function fetchStatus(): Promise<EvUserStatus | undefined> {
  const status = resultOf(await userRequestForPlan())
  if (status && !['pay', 'paying', 'unknown'].includes(status.planPayment)) {
    await endSeenPayments(
      ({what, sentAt}) => what.startsWith(nameOfPlan('')) && (hasPaidPlan(status) || Date.now() - sentAt > maxBankMs),
    )
  }
  return status
}

/** The monthly plan with cheaper electricity. */
class AmbrelSubscriptionController {
  readonly status = new Loadable(fetchStatus)
  offer: PlanSummary | undefined = undefined
  /** `unclear`: the result of the payment is still unknown after the wait. */
  step: 'signUp' | 'paying' | 'paid' | 'rejected' | 'unclear' = 'signUp'
  /** The back end's latest message about a payment in process. */
  message: string | undefined = undefined
  hasAcceptedTerms = false
  ticksTerms = false

  constructor() {
    makeAutoObservable(this, {status: false}, {autoBind: true})
  }

  get known(): EvUserStatus | undefined {
    return this.status.value
  }

  /** The card that pays the plan, while the user still has it. */
  get planMethod(): PaymentMethod | undefined {
    const id = this.known?.planMethodId
    return userDataState.current.formasDePago.find(({code}) => code === id)
  }

  /** The card on the plan's page, or a placeholder for one that the user has removed. */
  get shownMethod(): PaymentMethod | undefined {
    if (this.known?.planMethodId === undefined) return undefined
    const hasOthers = userDataState.current.formasDePago.some(isCard)
    return this.planMethod ?? (hasOthers ? noCard : undefined)
  }

  get canBeEnded(): boolean {
    const {plan, planPayment} = this.known ?? {}
    return plan === 'subscription' && (planPayment === 'payed' || planPayment === 'noapply')
  }

  toggleTerms() {
    this.ticksTerms = !this.ticksTerms
  }

  async loadPlans() {
    const answer = await getPlans()
    if (answer.kind === 'answer') runInAction(() => (this.offer = answer.data))
    return answer
  }

  openLanding() {
    logEvView('landing')
    void this.status.load()
  }

  /** Opens the user's plan, or its offer for users without one. */
  async openSubscriptionSummary(kind: OriginKind = 'home') {
    const origin = originHere(kind)
    const fetched = await fetchOnPage(async () => {
      await this.status.load()
      const {plan} = this.known ?? {}
      const isOffered = plan === 'basic' || (plan === 'unknown' && kind === 'landing')
      return isOffered ? this.loadPlans() : undefined
    }, planTitle)
    if (!fetched) return
    if (!this.known?.plan) return this.tellNoData()
    if (fetched.answer) return this.openOffer(fetched.answer, origin)
    planOrigin.take(origin)
    this.showSummary(openRoute)
  }

  async showOffer(kind: OriginKind) {
    const origin = originHere(kind)
    const fetched = await fetchOnPage(this.loadPlans, planTitle)
    if (fetched) await this.openOffer(fetched.answer, origin)
  }

  private async openOffer(plans: Answer<PlanSummary>, origin: ReturnType<typeof originHere>) {
    if (plans.kind !== 'answer') return tellProblem(reasonOf(plans))
    logEvView('offer')
    planOrigin.take(origin)
    openRoute('/ambrel/suscripcion/oferta')
  }

  async startSubscriptionFlow() {
    if (!(await fetchOnPage(this.status.load, planTitle))) return
    if (!this.known) return tellProblem()
    this.step = 'signUp'
    const hasAccepted = (await preferences.read(termsKey)) === 'true'
    runInAction(() => (this.hasAcceptedTerms = hasAccepted))
    if (hasNoPaymentMethod()) {
      logEvView('planNoCards')
      return openRoute('/ambrel/sin-tarjetas', {goal: 'plan'})
    }
    this.openSignUp()
  }

  openSignUp() {
    logEvView('signUp')
    openRoute('/ambrel/suscripcion/inscripcion')
  }

  canSubscribeWith(method: PaymentMethod | undefined): method is PaymentMethod {
    return (this.hasAcceptedTerms || this.ticksTerms) && canPayCharge(method)
  }

  async subscribe(method: PaymentMethod) {
    const {offer} = this
    if (!offer || this.step === 'paying') return
    this.step = 'paying'
    logEvView('planValidation')
    const {id, price} = offer
    const outcome = await payOnce(planAdapter, {
      what: nameOfPlan(id),
      id,
      order: {planId: id, method},
      total: price,
      words: paymentInWords(price, withMethod(method)),
      price: () => this.askPrice(),
    })
    await this.tell(outcome)
  }

  private async askPrice() {
    const answer = await this.loadPlans()
    if (answer.kind === 'answer') return answer.data.price
    await tellProblem(reasonOf(answer))
    return undefined
  }

  /** Requests the state of the payment again, without paying. */
  async askAgain() {
    if (!this.offer) return
    this.step = 'paying'
    await this.tell(await askAgain(planAdapter, nameOfPlan(this.offer.id)))
  }

  private async tell(outcome: OutcomeOfOne<undefined, string>) {
    await this.status.load()
    const refusal = outcome.kind === 'refused' && outcome.refusal
    if (refusal) await tellProblem(refusal)
    if (outcome.kind === 'paid' || outcome.kind === 'refused') {
      logEvView(outcome.kind === 'paid' ? 'planPaid' : 'planRejected')
    }
    runInAction(() => {
      this.message = outcome.kind === 'running' ? outcome.message : undefined
      this.step = refusal ? 'signUp' : ends[outcome.kind]
    })
  }

  async changePaymentMethod(method: PaymentMethod) {
    const answer = await this.change(
      () => changePlanPaymentMethod(method),
      ({planMethodId}) => (planMethodId === undefined ? undefined : planMethodId === method.code),
    )
    if (answer.kind === 'answer') return OrvelToastController.show('Tu tarjeta ha sido actualizada')
    if (answer.kind === 'refused') {
      if (answer.isSignedOut) return
      return OrvelToastController.show(answer.message || '¡Ups! Reintenta el cambio de tarjeta', 'error')
    }
    await tellUnknown(answer, {
      whether: 'cambió la tarjeta que paga tu suscripción',
      next: 'Vuelve a abrir tu suscripción: ahí verás cuál la paga.',
    })
  }

  async unsubscribe() {
    const answer = await this.change(
      unsubscribePlan,
      ({plan, planPayment}) => plan === 'basic' || (planPayment === 'unknown' ? undefined : planPayment === 'deleted'),
    )
    if (answer.kind === 'answer') return OrvelToastController.show('Tu suscripción fue desactivada')
    await tellUnmade(answer, {
      ...problem,
      whether: 'tu suscripción se desactivó',
      next: 'Vuelve a abrirla: ahí verás si sigue activa.',
    })
  }

  private change(send: typeof unsubscribePlan, shows: (status: EvUserStatus) => boolean | undefined) {
    return makeChange(send, {before: this.status.value, look: this.status.latest, shows})
  }

  /** Returns to the page from which the user subscribed. */
  async finishSubscription() {
    if (!this.known) return this.tellNoData()
    if (planOrigin().kind === 'charge') return this.leave()
    this.showSummary(replaceRoute)
  }

  async leave() {
    const {kind, page} = planOrigin()
    if (kind === 'home' || !page?.isOpen) return leaveService()
    page.comeBack()
    if (kind === 'charge') logCharging()
    else logEvView('landing')
  }

  private showSummary(open: typeof openRoute) {
    logEvView('summary')
    open('/ambrel/suscripcion/resumen')
  }

  private async tellNoData() {
    await showAlert({
      kind: 'error',
      title: 'Error',
      message: 'No fue posible obtener datos',
      primaryLabel: 'Aceptar',
      onPrimary: leaveService,
    })
  }
}

export const plan = perUser(() => new AmbrelSubscriptionController())
