import {makeAutoObservable, runInAction} from 'mobx'
import {ask, type Question} from '../../../design/questions'
import {closeRoute, currentPageName, isOpen, openRoute, replaceRoute, returnToRoute} from '../../../design/navigation'
import {showWaiting} from '../../../design/waiting'
import {generateTransactionId} from '../../../network/transactionId'
import {preferences} from '../../../platform/preferences'
import {userDataState} from '../../../session/appState'
import {returnHome} from '../../../session/home'
import {afterLifecycleChange} from '../../../platform/lifecycle'
import {perUser} from '../../../session/perUser'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import type {PaymentStatusType} from '../../../values/enumerations'
import {pause} from '../../../values/pause'
import {canPayCharge, chargePaymentMethod} from '../chargePaymentMethod'
import {endCharge, startCharge, tellProblem, userRequest, type EvUserStatus} from '../evApi'
import {logEvChargeFunnel, logEvView} from '../evEvents'
import {termsKey} from '../terms'
import {ChargePayment, type DebtOrigin, type PaymentStep} from './ChargePayment'
import {ChargeStartWait} from './ChargeStartWait'
import {showNotCompleted, tellStartFailed, tellTrouble} from './chargeDialogs'
import {ChosenCharger} from './ChosenCharger'
import {FollowedCharge} from './FollowedCharge'

/** Where the person stands between the charger's code and the receipt. */
export type ChargeStep =
  | 'connectors'
  /** The charger has been asked to begin. */
  | 'starting'
  | 'charging'
  | 'finished'
  | 'redirecting'
  | PaymentStep

const page = '/ambrel/carga'
/** How long a charger may take to close a charge, in questions. */
const closingQuestions = 21
/** How long nobody may hear of a charge that is to begin, in questions. */
const silentQuestions = 40
/** Of a charge that is not over: how far it has got decides what a scanned code leads to. What the bank still works on keeps nobody from the next one. */
const unsettled: PaymentStatusType[] = ['init', 'pending']

/** A charge at a public charger, from its code to its payment. */
class AmbrelController {
  step: ChargeStep = 'connectors'
  hasAcceptedTerms = false
  ticksTerms = false
  termsUrl = ''
  readonly charger = new ChosenCharger()
  readonly charge = new FollowedCharge()
  readonly payment = new ChargePayment(this.charge, step => this.show(step))
  stopFailures = 0
  isStopping = false
  private chosenMethod: PaymentMethod | undefined = undefined
  /** Has no button: whatever ends the start takes it away. */
  private startWait: Question<void> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'startWait'>(
      this,
      {startWait: false, charger: false, charge: false, payment: false},
      {autoBind: true},
    )
  }

  /** With what this charge is paid, as long as the person still has it. */
  get method(): PaymentMethod | undefined {
    const methods = userDataState.current.formasDePago
    const chosen = methods.find(({code}) => code === this.chosenMethod?.code)
    return chosen ?? chargePaymentMethod()
  }

  get canStart(): boolean {
    return !!this.charger.connector && canPayCharge(this.method) && (this.hasAcceptedTerms || this.ticksTerms)
  }

  get canRetryPayment(): boolean {
    return this.payment.canRetryWith(this.method)
  }

  chooseMethod(method: PaymentMethod) {
    this.chosenMethod = method
  }

  toggleTerms() {
    this.ticksTerms = !this.ticksTerms
  }

  /** The code of a charger was scanned or typed. */
  async handleScannedCode(code: string) {
    this.begin()
    this.charger.code = code
    const stopWaiting = showWaiting()
    const status = await this.loadUserStatus()
    const isUnsettled = !!status && unsettled.includes(status.payment)
    const isKnown = !isUnsettled || (await this.loadSession())
    stopWaiting()
    if (!status) return
    if (status.payment === 'unknown') return tellTrouble()
    if (!isKnown) return tellTrouble('No se pudo obtener la información de la transacción.')
    const {state, payment} = this.charge.session ?? {}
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
    const {session} = this.charge
    if (!session) return tellProblem()
    const {payment, state, planType} = session
    if (planType === 'business' && state === 'closed' && payment === 'notCharged') return this.showVoucher()
    if (payment === 'paying' || payment === 'pay') return this.payment.watch()
    if (payment === 'payed' || payment === 'notCharged') return this.show('paid')
    if (payment === 'pending') return this.show('paymentPending')
    this.showCharging()
  }

  async resumeFinishedCharge() {
    if (!(await this.recallLastCharge())) return
    if (this.charge.session) this.show('finished')
    else await tellProblem()
  }

  async settleFromMap() {
    if (!(await this.recallLastCharge()) || this.charge.session?.payment !== 'pending') return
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
    this.charge.forget()
    this.payment.forget()
    this.stopFailures = 0
    this.isStopping = false
    this.chosenMethod = undefined
  }

  async openCharger() {
    const stopWaiting = showWaiting()
    await this.loadTermsFlag()
    await this.charger.open()
    stopWaiting()
    if (!this.charger.known || this.charger.known === 'failed') return tellProblem()
    if (!userDataState.current.formasDePago.some(({kind}) => kind !== 'wallet')) {
      logEvView('noCards')
      return openRoute('/ambrel/sin-tarjetas', {goal: 'charge'})
    }
    this.show('connectors')
    logEvView('connectors')
    this.watchCharger()
  }

  async beginCharge() {
    const {method} = this
    const {connector} = this.charger
    if (!connector || !method || !this.canStart || this.step !== 'connectors') return
    this.begin()
    this.chosenMethod = method
    this.step = 'starting'
    this.startWait = ask(() => <ChargeStartWait />)
    await this.acceptTerms()
    this.charge.id = generateTransactionId()
    const answer = await startCharge({id: this.charge.id, method, connector})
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
      this.charge.follow(answer => {
        if (answer.kind === 'lost') return ++lost > silentQuestions ? end('failed') : 'again'
        if (answer.kind === 'refused') return end('failed')
        lost = 0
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
    await this.charger.reload()
    this.watchCharger()
  }

  private endStartWait() {
    this.startWait?.close()
    this.startWait = undefined
  }

  /** The charge runs: its figures are asked for every three seconds. */
  startChargeStatusPoll() {
    let asked = 0
    this.charge.follow(answer => {
      if (this.isStopping && ++asked > closingQuestions) {
        asked = 0
        this.giveUpStopping()
      }
      // The last figures stay until the line is back.
      if (answer.kind !== 'answer') return 'again'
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
    const answer = await endCharge(this.charge.id)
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
    if (!wasStopped) return this.payment.watch()
    logEvView('charging')
    this.show('redirecting')
    if (this.charge.session?.planType === 'business') return this.showVoucher()
    await pause(4000)
    if (this.step === 'redirecting') this.payment.watch({wasStopped: true})
  }

  payPendingCharge(origin?: DebtOrigin) {
    return this.payment.settle(this.method, origin)
  }

  async showVoucher() {
    logEvView('receipt')
    replaceRoute('/ambrel/comprobante', {transaccionId: this.charge.id, isNew: true})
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
    this.charge.stop()
    this.charger.stop()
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
    runInAction(() => (this.termsUrl = answer.data.termsUrl))
    this.charge.id = answer.data.chargeId
    return answer.data
  }

  /** False when the last charge can't be read; true also when there has been none. */
  private async loadSession(): Promise<boolean> {
    return !this.charge.id || (await this.charge.ask()).kind === 'answer'
  }

  private show(step: ChargeStep) {
    this.step = step
    if (currentPageName() === page) return
    if (isOpen(page)) returnToRoute(page)
    else openRoute(page)
  }

  private watchCharger() {
    this.charger.watch(() => this.step === 'connectors' && isOpen(page))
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

export const ambrel = perUser(() => new AmbrelController())

afterLifecycleChange.add(state => {
  if (state === 'resumed') ambrel().comeBack()
  else if (state === 'paused') ambrel().goAway()
})
