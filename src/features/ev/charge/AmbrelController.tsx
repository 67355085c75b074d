import {makeAutoObservable, runInAction} from 'mobx'
import {ask, type Question} from '../../../design/questions'
import {closeRoute, currentPageName, isOpen, openRoute, replaceRoute, returnToRoute} from '../../../design/navigation'
import {showWaiting} from '../../../design/waiting'
import type {Answer} from '../../../network/operation'
import {poll, type Poll} from '../../../network/poll'
import {generateTransactionId} from '../../../network/transactionId'
import {preferences} from '../../../platform/preferences'
import {userDataState} from '../../../session/appState'
import {returnHome} from '../../../session/home'
import {afterLifecycleChange} from '../../../session/lifecycle'
import {pay, type PaymentState} from '../../../session/payments/payment'
import {perUser} from '../../../session/perUser'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import type {PaymentStatusType} from '../../../values/enumerations'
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
import {logEvChargeFunnel, logEvView} from '../evEvents'
import {termsKey} from '../terms'
import {ChargeStartWait} from './ChargeStartWait'
import {showNotCompleted, tellStartFailed, tellTrouble} from './chargeDialogs'

/** Where the person stands between the charger's code and the receipt. */
export type ChargeStep =
  | 'connectors'
  /** The charger has been asked to begin. */
  | 'starting'
  | 'charging'
  | 'finished'
  | 'redirecting'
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

const page = '/ambrel/carga'
const period = 3000
/** How long a charger may take to close a charge, in questions. */
const closingQuestions = 21
/** How long nobody may hear of a charge that is to begin, in questions. */
const silentQuestions = 40
const paymentPeriod = 2000
/** The bank takes seconds. */
const paymentQuestions = 60
/** How long a payment may take to reach the back end, in questions. */
const lateQuestions = 5

/** Of a charge that is not over: how far it has got decides what a scanned code leads to. What the bank still works on keeps nobody from the next one. */
const unsettled: PaymentStatusType[] = ['init', 'pending']

/** A charge at a public charger, from its code to its payment. */
class AmbrelController {
  step: ChargeStep = 'connectors'
  charger: QrCharger | 'failed' | undefined = undefined
  connectorId = ''
  hasAcceptedTerms = false
  ticksTerms = false
  status: EvUserStatus | undefined = undefined
  session: ChargeSession | undefined = undefined
  /** When the charge began, by this phone's clock: the time runs on between two answers. */
  begunAt = 0
  stopFailures = 0
  isStopping = false
  debtOrigin: DebtOrigin | undefined = undefined
  isPaying = false
  /** With what it was tried again in vain: only something else can help. */
  private retriedMethodId = ''
  private chosenMethod: PaymentMethod | undefined = undefined
  private chargeId = ''
  private code = ''
  private statusPoll: Poll | undefined = undefined
  private chargerPoll: Poll | undefined = undefined
  /** Has no button: whatever ends the start takes it away. */
  private startWait: Question<void> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'startWait'>(this, {startWait: false}, {autoBind: true})
  }

  /** With what this charge is paid, as long as the person still has it. */
  get method(): PaymentMethod | undefined {
    const methods = userDataState.current.formasDePago
    const chosen = methods.find(({code}) => code === this.chosenMethod?.code)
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
    return canPayCharge(this.method) && this.method.code !== this.retriedMethodId && !this.isPaying
  }

  chooseMethod(method: PaymentMethod) {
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
    this.begin()
    this.code = code
    const stopWaiting = showWaiting()
    const status = await this.loadUserStatus()
    const isUnsettled = !!status && unsettled.includes(status.payment)
    const isKnown = !isUnsettled || (await this.loadSession())
    stopWaiting()
    if (!status) return
    if (status.payment === 'unknown') return tellTrouble()
    if (!isKnown) return tellTrouble('No se pudo obtener la información de la transacción.')
    const {state, payment} = this.session ?? {}
    if (payment === 'init' && (state === 'charging' || state === 'ending')) return this.showCharging()
    if (payment === 'init' && (state === 'starting' || state === 'validating')) {
      await this.openCharger()
      return this.awaitStart()
    }
    if (payment === 'pending') {
      const {settlePendingPayment} = await import('./pendingPayment')
      return settlePendingPayment('charger')
    }
    await this.openCharger()
  }

  /** The link and the notice of a charge that runs, wherever it has got to. */
  async resumeChargeInProgress() {
    if (!(await this.recallLastCharge())) return
    if (!this.session) return tellProblem()
    const {payment, state, planType} = this.session
    if (planType === 'business' && state === 'closed' && payment === 'notCharged') return this.showVoucher()
    if (payment === 'paying' || payment === 'pay') return this.watchPayment()
    if (payment === 'payed' || payment === 'notCharged') return this.show('paid')
    if (payment === 'pending') return this.show('paymentPending')
    this.showCharging()
  }

  async resumeFinishedCharge() {
    if (!(await this.recallLastCharge())) return
    if (this.session) this.show('finished')
    else await tellProblem()
  }

  async settleFromMap() {
    if (!(await this.recallLastCharge()) || this.session?.payment !== 'pending') return
    const {settlePendingPayment} = await import('./pendingPayment')
    await settlePendingPayment('map')
  }

  /** False when it can't be read, which the person has been told; true also when there has been none. */
  private async recallLastCharge(): Promise<boolean> {
    const wasStarting = this.step === 'starting'
    this.begin()
    const stopWaiting = showWaiting()
    const status = await this.loadUserStatus()
    const isKnown = !!status && (await this.loadSession())
    stopWaiting()
    if (status && !isKnown) await tellProblem()
    // The charger may begin all the same.
    if (!isKnown && wasStarting) void this.awaitStart()
    return isKnown
  }

  /** Nothing of an earlier charge may show in this one. */
  private begin() {
    this.dispose()
    this.session = undefined
    this.begunAt = 0
    this.stopFailures = 0
    this.isStopping = false
    this.debtOrigin = undefined
    this.retriedMethodId = ''
    this.chosenMethod = undefined
  }

  async openCharger() {
    const stopWaiting = showWaiting()
    this.charger = undefined
    this.connectorId = ''
    await this.loadTermsFlag()
    await this.reloadCharger()
    stopWaiting()
    if (!this.charger || this.charger === 'failed') return tellProblem()
    if (!userDataState.current.formasDePago.some(({kind}) => kind !== 'wallet')) {
      logEvView('noCards')
      return openRoute('/ambrel/sin-tarjetas', {goal: 'charge'})
    }
    this.show('connectors')
    logEvView('connectors')
    this.watchCharger()
  }

  async reloadCharger() {
    const {code} = this
    const answer = await getChargers(code)
    if (code !== this.code) return
    runInAction(() => {
      if (answer.kind === 'answer') this.charger = answer.data
      else this.charger ??= 'failed'
    })
  }

  async beginCharge() {
    const {connector, method} = this
    if (!connector || !method || !this.canStart || this.step !== 'connectors') return
    this.begin()
    this.chosenMethod = method
    this.step = 'starting'
    this.startWait = ask(() => <ChargeStartWait />)
    await this.acceptTerms()
    this.chargeId = generateTransactionId()
    const answer = await startCharge({id: this.chargeId, method, connector})
    // Without an answer the charger may have begun: its state tells.
    const isRefused = answer.kind === 'refused' || (answer.kind === 'answer' && answer.data !== 5)
    await (isRefused ? this.giveUpStart('refused') : this.awaitStart())
  }

  /** Chargers take up to two minutes. */
  private async awaitStart() {
    this.show('starting')
    this.startWait ??= ask(() => <ChargeStartWait />)
    const outcome = await new Promise<'charging' | 'failed' | 'timedOut'>(settle => {
      let hasClosed = false
      let lost = 0
      this.follow(answer => {
        if (answer.kind === 'lost') return ++lost > silentQuestions ? end('failed') : 'again'
        if (answer.kind === 'refused') return end('failed')
        lost = 0
        this.take(answer.data)
        const {state} = answer.data
        if (state === 'charging') return end('charging')
        if (state === 'closed') return end(hasClosed ? 'timedOut' : 'failed')
        if (state === 'closing' && hasClosed) return end('timedOut')
        if (state === 'validating' || state === 'closing') hasClosed = true
        return 'again'

        function end(result: 'charging' | 'failed' | 'timedOut') {
          settle(result)
          return 'done' as const
        }
      })
    })
    if (outcome !== 'charging') return this.giveUpStart(outcome)
    this.endStartWait()
    this.showCharging()
  }

  private async giveUpStart(reason: 'refused' | 'failed' | 'timedOut') {
    this.endStartWait()
    await tellStartFailed(reason)
    this.show('connectors')
    // This charger does not want to: the person leaves it.
    if (reason === 'refused') return closeRoute()
    await this.reloadCharger()
    this.watchCharger()
  }

  private endStartWait() {
    this.startWait?.close()
    this.startWait = undefined
  }

  /** The charge runs: its figures are asked for every three seconds. */
  startChargeStatusPoll() {
    let asked = 0
    this.follow(answer => {
      if (this.isStopping && ++asked > closingQuestions) {
        asked = 0
        this.giveUpStopping()
      }
      // The last figures stay until the line is back.
      if (answer.kind !== 'answer') return 'again'
      this.take(answer.data)
      const {state, closing} = answer.data
      if (state === 'ended') this.show('finished')
      else if (state !== 'closed') return 'again'
      else if (closing === 'ok') void this.afterChargeClosed()
      else void showNotCompleted().then(this.leave)
      return 'done'
    })
  }

  async endCharge() {
    this.isStopping = true
    const answer = await endCharge(this.chargeId)
    // Without an answer the charger may have heard it all the same.
    if (answer.kind === 'refused') this.giveUpStopping()
  }

  private giveUpStopping() {
    this.isStopping = false
    this.stopFailures++
  }

  private async afterChargeClosed() {
    this.stopFailures = 0
    const wasStopped = this.isStopping
    this.isStopping = false
    // Nobody waits for what they have not asked for.
    if (!wasStopped) return this.watchPayment()
    logEvView('charging')
    this.show('redirecting')
    if (this.session?.planType === 'business') return this.showVoucher()
    await pause(4000)
    if (this.step === 'redirecting') await this.watchPayment({wasStopped: true})
  }

  /** Follows a payment that the back end has begun by itself. */
  async watchPayment({wasStopped = false} = {}) {
    this.show('paying')
    logEvView('validation')
    let asked = 0
    this.follow(answer => {
      const outcome = this.outcomeOf(answer)
      if (outcome !== 'running') this.showPaymentOutcome(outcome, wasStopped)
      else if (++asked < paymentQuestions) return 'again'
      else this.show('paymentUnclear')
      return 'done'
    }, paymentPeriod)
  }

  private showPaymentOutcome(outcome: 'paid' | 'refused', wasStopped = false) {
    if (outcome === 'paid') {
      logEvView('paid')
      return this.show(this.debtOrigin ? 'debtPaid' : 'paid')
    }
    const waits = wasStopped && this.session?.payment === 'pending'
    logEvView(waits ? 'pending' : 'rejected')
    this.show(waits ? 'paymentPending' : 'paymentFailed')
  }

  /** Pays what is still owed for a charge, once, however often it is tapped. */
  async payPendingCharge(origin?: DebtOrigin) {
    const {method} = this
    this.debtOrigin = origin ?? this.debtOrigin
    if (!canPayCharge(method)) return this.show('paymentFailed')
    this.isPaying = true
    this.show('paying')
    logEvView('validation')
    let isSent = false
    let patience = 0
    const outcome = await pay<void, string>({
      what: `carga:${this.chargeId}`,
      newId: () => this.chargeId,
      send: async () => {
        isSent = true
        const answer = await retryPayment(method)
        // It may still be on its way.
        if (answer.kind === 'lost') patience = lateQuestions
        return answer.kind === 'refused' ? {kind: 'refused', refusal: answer.message} : {kind: 'running'}
      },
      ask: async (): Promise<PaymentState<void, string>> => {
        const outcome = this.outcomeOf(await getChargeStatus(this.chargeId))
        if (outcome === 'running') return {kind: 'running'}
        if (outcome === 'paid') return {kind: 'paid', receipt: undefined}
        // It is an earlier try that has come to nothing.
        if (!isSent) return {kind: 'unknown'}
        return patience-- > 0 ? {kind: 'running'} : {kind: 'refused', refusal: ''}
      },
      every: paymentPeriod,
      times: paymentQuestions,
    })
    runInAction(() => {
      this.isPaying = false
      if (outcome.kind === 'refused' && !origin) this.retriedMethodId = method.code
    })
    if (outcome.kind === 'running') return this.show('paymentUnclear')
    if (outcome.kind === 'refused' && outcome.refusal) await tellProblem(outcome.refusal)
    this.showPaymentOutcome(outcome.kind)
  }

  private outcomeOf(answer: Answer<ChargeSession>): 'paid' | 'refused' | 'running' {
    if (answer.kind !== 'answer') return 'running'
    this.take(answer.data)
    const {payment} = answer.data
    if (payment === 'payed' || payment === 'notCharged') return 'paid'
    return payment === 'pay' || payment === 'paying' ? 'running' : 'refused'
  }

  async showVoucher() {
    logEvView('receipt')
    replaceRoute('/ambrel/comprobante', {transaccionId: this.chargeId, isNew: true})
  }

  /** Home; whatever runs at the charger goes on. */
  async leave() {
    this.dispose()
    await returnHome()
  }

  showCharging() {
    this.show('charging')
    logEvView('charging')
    logEvChargeFunnel()
    this.startChargeStatusPoll()
  }

  dispose() {
    this.stopAsking()
    this.endStartWait()
  }

  private stopAsking() {
    this.statusPoll?.stop()
    this.chargerPoll?.stop()
  }

  /** What may have changed while nobody looked is asked for again. */
  comeBack() {
    if (!isOpen(page)) return
    if (this.step === 'charging') this.startChargeStatusPoll()
    if (this.step === 'connectors') this.watchCharger()
  }

  /** Nobody looks: only a charge that is to begin and a payment are still followed. */
  goAway() {
    if (this.step === 'charging' || this.step === 'connectors') this.stopAsking()
  }

  private async loadUserStatus(): Promise<EvUserStatus | undefined> {
    const answer = await userRequest()
    if (answer.kind !== 'answer') {
      await tellProblem('Lo sentimos, ha ocurrido un error')
      return undefined
    }
    runInAction(() => {
      this.status = answer.data
      this.chargeId = answer.data.chargeId
    })
    return answer.data
  }

  /** False when the last charge can't be read; true also when there has been none. */
  private async loadSession(): Promise<boolean> {
    if (!this.chargeId) return true
    const answer = await getChargeStatus(this.chargeId)
    if (answer.kind === 'answer') this.take(answer.data)
    return answer.kind === 'answer'
  }

  private take(session: ChargeSession) {
    this.session = session
    const begunAt = Date.now() - session.seconds * 1000
    // Answers take now longer, now shorter: the shown time is not to stumble over that.
    if (Math.abs(begunAt - this.begunAt) > 2000) this.begunAt = begunAt
  }

  private show(step: ChargeStep) {
    this.step = step
    if (currentPageName() === page) return
    if (isOpen(page)) returnToRoute(page)
    else openRoute(page)
  }

  /** Whatever is heard after the asking has been stopped changes nothing. */
  private follow(hear: (answer: Answer<ChargeSession>) => 'again' | 'done', every = period) {
    this.stopAsking()
    let isFollowed = true
    const asking = poll(
      async () => {
        const answer = await getChargeStatus(this.chargeId)
        return isFollowed ? hear(answer) : 'done'
      },
      {every, isSteady: true, firstAfter: every},
    )
    this.statusPoll = {
      stop() {
        isFollowed = false
        asking.stop()
      },
    }
  }

  /** Others plug in and drive off while somebody chooses. */
  private watchCharger() {
    this.chargerPoll?.stop()
    this.chargerPoll = poll(
      async () => {
        if (this.step !== 'connectors' || !isOpen(page)) return 'done'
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

export const isFree = (state: ConnectorView['state']) => state === 'available' || state === 'conected'

export const ambrel = perUser(() => new AmbrelController())

afterLifecycleChange.add(state => {
  if (state === 'resumed') ambrel().comeBack()
  else if (state === 'paused') ambrel().goAway()
})
