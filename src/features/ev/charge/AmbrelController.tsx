import {makeAutoObservable, runInAction} from 'mobx'
import {ask, type Question} from '../../../design/questions'
import {currentPageName, openRoute, replaceRoute} from '../../../design/navigation'
import {showWaiting} from '../../../design/waiting'
import {poll, type Poll} from '../../../network/poll'
import {generateTransactionId} from '../../../network/transactionId'
import {preferences} from '../../../platform/preferences'
import {userDataState} from '../../../session/appState'
import {goToHQ} from '../../../session/home'
import {afterLifecycleChange} from '../../../session/lifecycle'
import {pay, type PaymentState} from '../../../session/payment'
import {perUser} from '../../../session/perUser'
import type {PaymentForm} from '../../../session/userData'
import {pause} from '../../../values/pause'
import {canPayCharge, chargePaymentMethod} from '../chargePaymentMethod'
import {
  endCharge,
  getChargers,
  getChargeStatus,
  retryPayment,
  startCharge,
  tellProblem,
  userRequest,
  type ChargeSession,
  type ConnectorView,
  type EvUserStatus,
  type QrCharger,
} from '../evApi'
import {logEvView} from '../evEvents'
import {ChargeStartWait} from './ChargeStartWait'
import {showNotCompleted, tellStartFailed} from './chargeDialogs'

/** Where the person stands between the charger's code and the receipt. */
export type ChargeStep =
  | 'connectors'
  | 'charging'
  | 'finished'
  | 'redirecting'
  | 'paying'
  | 'paid'
  /** A debt of an earlier charge is paid. */
  | 'debtPaid'
  | 'paymentPending'
  | 'paymentFailed'

/** What the next page offers once a debt is paid. */
export type DebtOrigin = 'charger' | 'map'

const period = 3000
/** How long a charger may take to close a charge, in questions. */
const closingQuestions = 21

/** A charge at a public charger, from its code to its payment. */
class AmbrelController {
  step: ChargeStep = 'connectors'
  charger: QrCharger | 'failed' | undefined = undefined
  connectorId = ''
  hasAcceptedTerms = false
  ticksTerms = false
  status: EvUserStatus | undefined = undefined
  session: ChargeSession | undefined = undefined
  /** When the session was told: the time since then has passed too. */
  sessionAt = 0
  stopFailures = 0
  isStopping = false
  debtOrigin: DebtOrigin | undefined = undefined
  /** A refused payment is tried again with something else. */
  refusedMethodId = ''
  isPaying = false
  private chosenMethod: PaymentForm | undefined = undefined
  private chargeId = ''
  private code = ''
  private statusPoll: Poll | undefined = undefined
  private chargerPoll: Poll | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** With what this charge is paid, as long as the person still has it. */
  get method(): PaymentForm | undefined {
    const methods = userDataState.current.formasDePago
    const chosen = methods.find(({CodigoFormaPago}) => CodigoFormaPago === this.chosenMethod?.CodigoFormaPago)
    return chosen ?? chargePaymentMethod()
  }

  get connector(): ConnectorView | undefined {
    if (!this.charger || this.charger === 'failed') return undefined
    return this.charger.connectors.find(({id, state}) => id === this.connectorId && isFree(state))
  }

  get canStart(): boolean {
    return !!this.connector && canPayCharge(this.method) && (this.hasAcceptedTerms || this.ticksTerms)
  }

  get canRetryPayment(): boolean {
    return canPayCharge(this.method) && this.method.CodigoFormaPago !== this.refusedMethodId && !this.isPaying
  }

  chooseMethod(method: PaymentForm) {
    this.chosenMethod = method
  }

  toggleTerms() {
    this.ticksTerms = !this.ticksTerms
  }

  toggleConnector({id, state}: ConnectorView) {
    if (isFree(state)) this.connectorId = id === this.connectorId ? '' : id
  }

  /** The code of a charger was scanned or typed. */
  async handleScannedCode(code: string) {
    this.code = code
    const stopWaiting = showWaiting()
    const isKnown = (await this.loadUserStatus()) && (await this.loadSession())
    stopWaiting()
    if (!isKnown) return
    const {state, payment} = this.session ?? {}
    if (payment === 'init' && (state === 'charging' || state === 'ending')) return this.showCharging()
    if (payment === 'init' && (state === 'starting' || state === 'validating')) {
      await this.openCharger()
      return this.awaitStart()
    }
    if (payment === 'paying' || payment === 'pay') return this.watchPayment()
    if (payment === 'pending') {
      const {settlePendingPayment} = await import('./pendingPayment')
      return settlePendingPayment('charger')
    }
    await this.openCharger()
  }

  /** The link and the notice of a charge that runs, wherever it has got to. */
  async resumeChargeInProgress() {
    const stopWaiting = showWaiting()
    const isKnown = (await this.loadUserStatus()) && (await this.loadSession())
    stopWaiting()
    if (!isKnown) return
    if (!this.session) return tellProblem()
    const {payment, state, planType} = this.session
    if (planType === 'business' && state === 'closed' && payment === 'notCharged') return this.showVoucher()
    if (payment === 'paying' || payment === 'pay') return this.watchPayment()
    if (payment === 'payed' || payment === 'notCharged') return this.show('paid')
    if (payment === 'pending') return this.show('paymentPending')
    this.showCharging()
  }

  async resumeFinishedCharge() {
    const stopWaiting = showWaiting()
    const isKnown = (await this.loadUserStatus()) && (await this.loadSession())
    stopWaiting()
    if (isKnown && this.session) this.show('finished')
    else if (isKnown) await tellProblem()
  }

  async settleFromMap() {
    const stopWaiting = showWaiting()
    const isKnown = (await this.loadUserStatus()) && (await this.loadSession())
    stopWaiting()
    if (!isKnown || this.session?.payment !== 'pending') return
    const {settlePendingPayment} = await import('./pendingPayment')
    await settlePendingPayment('map')
  }

  async openCharger() {
    const stopWaiting = showWaiting()
    await this.loadTermsFlag()
    await this.reloadCharger()
    stopWaiting()
    if (!this.charger || this.charger === 'failed') return tellProblem()
    if (!userDataState.current.formasDePago.some(({TipoFormaPago}) => TipoFormaPago !== 'wallet')) {
      logEvView('noCards')
      return openRoute('/ambrel/sin-tarjetas', {goal: 'charge'})
    }
    this.connectorId = ''
    this.show('connectors')
    logEvView('connectors')
    this.watchCharger()
  }

  async reloadCharger() {
    const answer = await getChargers(this.code)
    runInAction(() => {
      if (answer.kind === 'answer') this.charger = answer.data
      else if (this.step !== 'connectors' || !this.charger) this.charger = 'failed'
    })
  }

  async beginCharge() {
    const {connector, method} = this
    if (!connector || !method || !this.canStart) return
    this.chargerPoll?.stop()
    await this.acceptTerms()
    this.chargeId = generateTransactionId()
    this.session = undefined
    const wait = ask(() => <ChargeStartWait />)
    const answer = await startCharge({id: this.chargeId, method, connector})
    // Without an answer the charger may have begun: its state tells.
    if (answer.kind === 'refused' || (answer.kind === 'answer' && answer.data !== 5)) {
      wait.close()
      await tellStartFailed('refused')
      return this.watchCharger()
    }
    await this.awaitStart(wait)
  }

  /** Chargers take up to two minutes. */
  private async awaitStart(wait: Question<void> = ask(() => <ChargeStartWait />)) {
    const outcome = await new Promise<'charging' | 'failed' | 'timedOut'>(settle => {
      let hasClosed = false
      let lost = 0
      this.follow(async () => {
        const answer = await getChargeStatus(this.chargeId)
        if (answer.kind === 'lost') return ++lost > 3 ? end('failed') : 'again'
        if (answer.kind === 'refused') return end('failed')
        this.take(answer.data)
        const {state} = answer.data
        if (state === 'charging') return end('charging')
        if (state === 'closed') return end(hasClosed ? 'timedOut' : 'failed')
        if (state === 'validating' || state === 'closing') hasClosed = true
        return 'again'

        function end(result: 'charging' | 'failed' | 'timedOut') {
          settle(result)
          return 'done' as const
        }
      })
    })
    wait.close()
    if (outcome === 'charging') return this.showCharging()
    await tellStartFailed(outcome)
    await this.reloadCharger()
    this.watchCharger()
  }

  /** The charge runs: its figures are asked for every three seconds. */
  startChargeStatusPoll() {
    this.follow(async () => {
      const answer = await getChargeStatus(this.chargeId)
      // The last figures stay until the line is back.
      if (answer.kind !== 'answer') return 'again'
      this.take(answer.data)
      const {state, closing} = answer.data
      if (state === 'ended') return this.end('finished')
      if (state !== 'closed') return 'again'
      if (closing === 'ok') {
        void this.afterChargeClosed()
        return 'done'
      }
      void this.leave()
      void showNotCompleted()
      return 'done'
    })
  }

  async endCharge() {
    this.isStopping = true
    const answer = await endCharge(this.chargeId)
    // Without an answer the charger may have heard it all the same.
    if (answer.kind === 'refused') return this.giveUpStopping()
    poll(async () => (this.isStopping && this.step === 'charging' ? 'again' : 'done'), {
      every: period,
      times: closingQuestions,
      onLimit: this.giveUpStopping,
    })
  }

  private giveUpStopping() {
    this.isStopping = false
    this.stopFailures++
  }

  private async afterChargeClosed() {
    this.stopFailures = 0
    const wasStopped = this.isStopping
    this.isStopping = false
    this.show('redirecting')
    if (this.session?.planType === 'business') return this.showVoucher()
    await pause(4000)
    if (this.step === 'redirecting') await this.watchPayment({wasStopped})
  }

  /** Follows a payment that the back end has begun by itself. */
  async watchPayment({wasStopped = false} = {}) {
    this.show('paying')
    logEvView('validation')
    this.follow(async () => {
      const answer = await getChargeStatus(this.chargeId)
      if (answer.kind !== 'answer') return 'again'
      this.take(answer.data)
      const outcome = outcomeOf(answer.data)
      if (outcome === 'running') return 'again'
      this.showPaymentOutcome(outcome, wasStopped)
      return 'done'
    }, 2000)
  }

  private showPaymentOutcome(outcome: 'paid' | 'refused', wasStopped = false) {
    if (outcome === 'paid') {
      logEvView('paid')
      return this.show(this.debtOrigin ? 'debtPaid' : 'paid')
    }
    this.refusedMethodId = this.method?.CodigoFormaPago ?? ''
    const waits = wasStopped && this.session?.payment === 'pending'
    logEvView(waits ? 'pending' : 'rejected')
    this.show(waits ? 'paymentPending' : 'paymentFailed')
  }

  /** Pays what is still owed for a charge, once, however often it is tapped. */
  async payPendingCharge(origin?: DebtOrigin) {
    const {method} = this
    if (!method || !canPayCharge(method)) return this.show('paymentFailed')
    this.debtOrigin = origin ?? this.debtOrigin
    this.isPaying = true
    this.show('paying')
    logEvView('validation')
    const ask = async (): Promise<PaymentState<void, void>> => {
      const answer = await getChargeStatus(this.chargeId)
      if (answer.kind !== 'answer') return {kind: 'running'}
      this.take(answer.data)
      const outcome = outcomeOf(answer.data)
      if (outcome === 'running') return {kind: 'running'}
      return outcome === 'paid' ? {kind: 'paid', receipt: undefined} : {kind: 'refused', refusal: undefined}
    }
    const outcome = await pay<void, void>({
      what: `carga:${this.chargeId}`,
      newId: () => this.chargeId,
      send: async () => {
        const answer = await retryPayment(method)
        return answer.kind === 'refused' ? {kind: 'refused', refusal: undefined} : {kind: 'running'}
      },
      ask,
      every: 2000,
      within: 120_000,
    })
    runInAction(() => (this.isPaying = false))
    this.showPaymentOutcome(outcome.kind === 'paid' ? 'paid' : 'refused')
  }

  async showVoucher() {
    logEvView('receipt')
    replaceRoute('/ambrel/comprobante', {transaccionId: this.chargeId, isNew: true})
  }

  /** Home; whatever runs at the charger goes on. */
  async leave() {
    this.dispose()
    await goToHQ()
  }

  showCharging() {
    this.isStopping = false
    this.show('charging')
    logEvView('charging')
    this.startChargeStatusPoll()
  }

  dispose() {
    this.statusPoll?.stop()
    this.chargerPoll?.stop()
  }

  /** What may have changed while nobody looked is asked for at once. */
  comeBack() {
    if (currentPageName() !== '/ambrel/carga') return
    if (this.step === 'charging') this.startChargeStatusPoll()
    if (this.step === 'connectors') this.watchCharger()
  }

  /** Nobody looks: only a payment is still followed. */
  goAway() {
    if (this.step === 'charging' || this.step === 'connectors') this.dispose()
  }

  private async loadUserStatus() {
    const answer = await userRequest()
    if (answer.kind !== 'answer') {
      await tellProblem('Lo sentimos, ha ocurrido un error')
      return false
    }
    runInAction(() => {
      this.status = answer.data
      this.chargeId = answer.data.chargeId
    })
    return true
  }

  /** False when the last charge can't be read; true also when there has been none. */
  private async loadSession() {
    this.session = undefined
    if (!this.chargeId) return true
    const answer = await getChargeStatus(this.chargeId)
    if (answer.kind === 'answer') this.take(answer.data)
    else await tellProblem()
    return answer.kind === 'answer'
  }

  private take(session: ChargeSession) {
    this.session = session
    this.sessionAt = Date.now()
  }

  private end(step: ChargeStep) {
    this.show(step)
    return 'done' as const
  }

  private show(step: ChargeStep) {
    this.step = step
    if (currentPageName() !== '/ambrel/carga') openRoute('/ambrel/carga')
  }

  private follow(question: () => Promise<'again' | 'done'>, every = period) {
    this.dispose()
    this.statusPoll = poll(question, {every, isSteady: true, firstAfter: every})
  }

  /** Others plug in and drive off while somebody chooses. */
  private watchCharger() {
    this.chargerPoll?.stop()
    this.chargerPoll = poll(
      async () => {
        if (this.step !== 'connectors' || currentPageName() !== '/ambrel/carga') return 'done'
        await this.reloadCharger()
        return 'again'
      },
      {every: period, firstAfter: period},
    )
  }

  private async loadTermsFlag() {
    const hasAccepted = (await preferences.read(termsKey)) === 'true'
    runInAction(() => (this.hasAcceptedTerms = hasAccepted))
  }

  private async acceptTerms() {
    this.hasAcceptedTerms = true
    await preferences.write(termsKey, 'true')
  }
}

export const termsKey = 'acceptTermsAmbrel'

export const isFree = (state: ConnectorView['state']) => state === 'available' || state === 'conected'

function outcomeOf({payment}: ChargeSession): 'paid' | 'refused' | 'running' {
  if (payment === 'payed' || payment === 'notCharged') return 'paid'
  return payment === 'pay' || payment === 'paying' ? 'running' : 'refused'
}

export const ambrel = perUser(() => new AmbrelController())

afterLifecycleChange.add(state => {
  if (state === 'resumed') ambrel().comeBack()
  else if (state === 'paused') ambrel().goAway()
})
