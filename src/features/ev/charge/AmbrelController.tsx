import {makeAutoObservable, runInAction} from 'mobx'
import {ask, type Question} from '@/design/questions'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {openPage, type ToastContent, type PageHandle} from '@/design/pageHandle'
import {isSignedOutOrCancelled, makeChange} from '@/network/change'
import {reasonOf} from '@/network/operation'
import {generateTransactionId} from '@/network/transactionId'
import {preferences} from '@/platform/preferences'
import {userDataState} from '@/session/appState'
import {leaveService, refreshHome} from '@/session/home'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {perFlow} from '@/session/perFlow'
import {perUser} from '@/session/perUser'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {isCard, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {pause} from '@/values/pause'
import {canPayCharge, chargePaymentMethod} from '../chargePaymentMethod'
import {endCharge, startCharge, tellProblem, type ChargeSession} from '../evApi'
import {logCharging, logEvView} from '../evEvents'
import {termsKey} from '../terms'
import {ChargePayment, type DebtOrigin, type PaymentStep} from './ChargePayment'
import {ChargeStartWait} from './ChargeStartWait'
import {showNotCompleted, tellStartFailed, tellLastChargeUnknown, type StartFailure} from './chargeDialogs'
import {ChosenCharger} from './ChosenCharger'
import {FollowedCharge} from './FollowedCharge'
import {followStart} from './followStart'
import {askLastCharge, blocksNextCharge, fetchLastCharge, type LastCharge} from './lastCharge'
import {isUnderWay, stageOf} from './stageOf'

/** Steps of the charge screen, from the choice of a connector to the payment. */
export type ChargeStep =
  | 'connectors'
  /** The request to begin was sent, and the charger has not confirmed it yet. */
  | 'starting'
  | 'charging'
  | 'finished'
  | 'redirecting'
  | PaymentStep

/** Props of the component that renders a step. */
export type ChargeStepProps = {controller: AmbrelController}

/** Status requests after which a charger that does not end the charge counts as failed. */
const maxClosingPolls = 21
/** Idempotent: a charge begins and ends once, however often the request arrives. */
const longRetry = {showLoader: false, maxSearchMs: 120_000}

/** Shown when the charge reaches a step while the user is on another page. */
const toasts: Partial<Record<ChargeStep, ToastContent>> = {
  charging: {text: 'Tu auto se está cargando.'},
  finished: {text: 'Tu auto terminó de cargar.'},
  paid: {text: 'Pagamos la carga de tu auto.'},
  debtPaid: {text: 'Pagaste la carga de tu auto.'},
  paymentPending: {text: 'No pudimos cobrar la carga de tu auto.', type: 'error'},
  paymentFailed: {text: 'No pudimos cobrar la carga de tu auto.', type: 'error'},
  paymentUnclear: {text: 'Aún no sabemos si se pagó la carga de tu auto.', type: 'warning'},
}

/** A charge at a public charger, from its code to its payment. */
export class AmbrelController {
  step: ChargeStep = 'connectors'
  hasAcceptedTerms = false
  ticksTerms = false
  termsUrl: string | undefined = undefined
  readonly charger = new ChosenCharger()
  readonly charge = new FollowedCharge()
  readonly payment = new ChargePayment(this.charge, step => this.advance(step))
  stopFailures = 0
  isStopping = false
  private chosenMethod: PaymentMethod | undefined = undefined
  /** The dialog that waits for the charger. It has no button, so that the code has to close it. */
  private startWait: Question<void> | undefined = undefined
  private page: PageHandle | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'startWait' | 'page'>(
      this,
      {startWait: false, page: false, charger: false, charge: false, payment: false},
      {autoBind: true},
    )
  }

  get method(): PaymentMethod | undefined {
    return chargePaymentMethod(this.chosenMethod)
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

  /** Called when the user has scanned or typed a charger's code. */
  async handleScannedCode(code: string) {
    this.charger.code = code
    const last = await fetchLastCharge(blocksNextCharge, last => !stageToFinish(last) && this.loadCharger())
    if (last === 'undetermined') return tellLastChargeUnknown('No se pudo obtener la información de la transacción.')
    if (!last) return
    if (last.id !== '' && last.payment === 'unknown') return tellLastChargeUnknown()
    this.termsUrl = last.termsUrl
    if (!(await this.goOnWith(last))) await this.showCharger()
  }

  /** Continues an earlier charge that is not finished or not paid. Returns `false` when there is none. */
  private async goOnWith(last: LastCharge): Promise<boolean> {
    const stage = stageToFinish(last)
    if (!stage) return false
    const controller = this.controllerOf(last)
    // The scanned charger opens once the earlier charge is paid, or has failed to begin.
    controller.charger.code = this.charger.code
    controller.termsUrl = this.termsUrl
    if (stage === 'charging') controller.showCharging()
    else if (stage === 'owed') await controller.settlePendingPayment('charger')
    else {
      await controller.openCharger()
      await controller.awaitStart()
    }
    return true
  }

  /** Opens the step that the last charge has reached. Links and notices lead here. */
  async resumeChargeInProgress() {
    const controller = await this.recallLastCharge()
    await controller?.showStage()
  }

  async showStage() {
    const {session} = this.charge
    switch (session && stageOf(session)) {
      case 'finished':
        return this.show('finished')
      case 'notCompleted':
        await showNotCompleted()
        // The charge's page may be open, and like the message on home it still says that the car is charging.
        this.page?.close()
        return refreshHome()
      case 'paying':
        this.show('paying')
        return this.payment.watch()
      case 'paid':
        return this.show('paid')
      case 'paidByCompany':
        return this.showVoucher()
      case 'owed':
        return this.show('paymentPending')
      default:
        this.showCharging()
    }
  }

  async resumeFinishedCharge() {
    const controller = await this.recallLastCharge()
    const session = controller?.charge.session
    if (!session) return
    // The link may come from an earlier charge.
    if (isUnderWay(session.state)) return controller.showCharging()
    // The page may be the one on which the user is about to pay the charge.
    controller.show(stageOf(session) === 'owed' ? 'paymentPending' : 'finished')
  }

  async settleFromMap() {
    const controller = await this.recallLastCharge()
    const session = controller?.charge.session
    if (session && stageOf(session) === 'owed') await controller.settlePendingPayment('map')
  }

  async settlePendingPayment(origin: DebtOrigin) {
    const {settlePendingPayment} = await import('./pendingPayment')
    await settlePendingPayment(this, origin)
  }

  /** Returns `undefined` without a last charge, and when it can't be loaded, after telling the user. */
  private async recallLastCharge(): Promise<AmbrelController | undefined> {
    const last = await fetchLastCharge()
    if (last === 'undetermined' || (last && !last.session)) await tellProblem()
    return last && last !== 'undetermined' && last.session ? this.controllerOf(last) : undefined
  }

  /** Returns the controller that follows this charge already, or this one. No charge has two pages or polls. */
  private controllerOf({id, session}: LastCharge): AmbrelController {
    const controller = [...openedCharges()].find(one => one.follows(id)) ?? this
    controller.setCharge(id, session)
    return controller
  }

  private follows(chargeId: string | undefined) {
    return this.step !== 'connectors' && this.charge.id === chargeId
  }

  /** If the page of this charge is open already, the user's choices stay, and a stop that is under way. */
  private setCharge(id: string | undefined, session?: ChargeSession) {
    const isOpen = this.follows(id) && !!this.page?.isOpen
    this.dispose()
    this.charge.begin(id, session)
    if (isOpen) return
    this.payment.forget()
    this.stopFailures = 0
    this.isStopping = false
    // A debt is paid with the method on the page, even if another one becomes the favourite.
    this.chosenMethod = chargePaymentMethod()
  }

  async openCharger() {
    if (await fetchOnPage(this.loadCharger, 'Conectores')) await this.showCharger()
  }

  private loadCharger() {
    return Promise.all([this.loadTermsFlag(), this.charger.open(), fetchPaymentMethods()])
  }

  private async showCharger() {
    if (!this.charger.known) return tellProblem(this.charger.refusal)
    const {formasDePago} = userDataState.current
    if (!formasDePago.length && !hasNoPaymentMethod()) {
      return tellProblem('No pudimos cargar tus tarjetas. Inténtalo nuevamente.')
    }
    if (!formasDePago.some(isCard)) {
      logEvView('noCards')
      ambrel.take(this)
      return openRoute('/ambrel/sin-tarjetas', {goal: 'charge'})
    }
    // From now on a new favourite does not change the chosen method.
    runInAction(() => (this.chosenMethod = chargePaymentMethod()))
    this.show('connectors')
    logEvView('connectors')
    this.watchCharger()
  }

  async beginCharge() {
    const {method} = this
    const {connector} = this.charger
    if (!connector || !method || !this.canStart || this.step !== 'connectors') return
    this.setCharge(generateTransactionId())
    this.chosenMethod = method
    this.step = 'starting'
    this.startWait = ask(() => <ChargeStartWait />)
    await this.acceptTerms()
    const order = {id: this.charge.id, method, connector}
    const answer = await makeChange(() => startCharge(order), 'anyResponse', longRetry)
    if (isSignedOutOrCancelled(answer)) return this.endStartWait()
    if (answer.kind === 'answer' && answer.data === 5) return this.awaitStart()
    if (answer.kind !== 'lost') return this.refuseStart(reasonOf(answer))
    // The phone may have slept meanwhile, so that the time is up although the request has arrived.
    const isKnown = (await this.charge.ask()).kind === 'answer'
    return isKnown ? this.awaitStart() : this.giveUpStart('undetermined', reasonOf(answer))
  }

  /** The refusal may be due to another charge, begun on another phone or by a request whose response was lost. */
  private async refuseStart(words: string) {
    const last = await askLastCharge(blocksNextCharge)
    this.endStartWait()
    this.step = 'connectors'
    if (!last || last === 'undetermined' || !(await this.goOnWith(last))) return this.giveUpStart('refused', words)
    // A user who does not want to pay the earlier charge now stays on the charger's page.
    if (this.step === 'connectors') this.watchCharger()
  }

  private async awaitStart() {
    this.show('starting')
    this.startWait ??= ask(() => <ChargeStartWait />)
    const outcome = await followStart(this.charge)
    if (outcome !== 'begun') return this.giveUpStart(outcome)
    this.endStartWait()
    // The charge may be over already, because the phone was asleep.
    if (this.showEnd(this.charge.session)) return
    this.advance('charging')
    this.followCharging()
  }

  private async giveUpStart(reason: StartFailure, words = '') {
    this.endStartWait()
    await tellStartFailed(reason, words)
    this.step = 'connectors'
    // The charger has refused, so its page is closed.
    if (reason === 'refused') return this.page?.close()
    await this.charger.charger.load()
    this.watchCharger()
  }

  private endStartWait() {
    this.startWait?.close()
    this.startWait = undefined
  }

  /** Polls the running charge until it has ended. */
  private startChargeStatusPoll() {
    let asked = 0
    this.charge.follow(answer => {
      if (this.isStopping && ++asked > maxClosingPolls) {
        asked = 0
        this.giveUpStopping()
      }
      // Offline the last figures stay.
      return answer.kind === 'answer' && this.showEnd(answer.data) ? 'done' : 'again'
    })
  }

  /** Moves on to the next step. Returns `false` while the charge is still running. */
  private showEnd(session: ChargeSession | undefined): boolean {
    const stage = session ? stageOf(session) : 'charging'
    if (stage === 'starting' || stage === 'charging' || stage === 'closing') return false
    if (stage === 'finished') this.advance('finished')
    else if (stage === 'notCompleted') void this.endUncompleted()
    else void this.afterChargeClosed()
    return true
  }

  private endUncompleted() {
    const {page} = this
    if (page?.isInFront) return showNotCompleted().then(this.leave)
    // Closed first: there is no page that the toast could open.
    page?.close()
    page?.tell({text: 'No pudimos completar la carga de tu auto. No te cobraremos nada.', type: 'error'})
  }

  async endCharge() {
    this.isStopping = true
    const {id} = this.charge
    const answer = await makeChange(() => endCharge(id), 'again', longRetry)
    // After a lost response the request may have arrived, so that the charger still ends the charge.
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
    // The pause below is only for users who have ended the charge themselves.
    if (!wasStopped) return this.payment.watch()
    logEvView('charging')
    this.advance('redirecting')
    if (this.charge.session?.planType === 'business') return this.showVoucher()
    await pause(4000)
    if (this.step === 'redirecting') this.payment.watch({wasStopped: true})
  }

  payPendingCharge(origin?: DebtOrigin) {
    this.show('paying')
    return this.payment.settle(this.method, origin)
  }

  showVoucher() {
    logEvView('receipt')
    const receipt = {transaccionId: this.charge.id, isNew: true}
    if (this.page?.isOpen)
      this.page.replaceAndNotify({text: 'Tu auto terminó de cargar.'}, '/ambrel/comprobante', receipt)
    else openRoute('/ambrel/comprobante', receipt)
  }

  /** Leaves the pages. A running charge continues. */
  async leave() {
    this.dispose()
    await leaveService()
  }

  private showCharging() {
    this.show('charging')
    this.followCharging()
  }

  private followCharging() {
    logCharging()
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

  /** Called when the app comes to the foreground: polls the open page again. */
  comeBack() {
    if (!this.page?.isOpen) return
    if (this.step === 'charging') this.startChargeStatusPoll()
    if (this.step === 'connectors') this.watchCharger()
  }

  /** Called when the app goes to the background: only the start of a charge and a payment are still polled. */
  goAway() {
    if (this.step === 'charging' || this.step === 'connectors') this.stopAsking()
  }

  /** Opens the page at a step that the user has asked for. */
  private show(step: ChargeStep) {
    this.step = step
    if (this.page?.isInFront) return
    this.page?.close()
    ambrel.take(this)
    openedCharges().add(this)
    this.page = openPage('/ambrel/carga')
  }

  /** Changes the step without the user's action: a user on another page gets a toast, and stays there. */
  private advance(step: ChargeStep) {
    this.step = step
    const told = toasts[step]
    if (told) this.page?.tell(told, () => this.show(this.step))
  }

  private watchCharger() {
    this.charger.watch(() => this.step === 'connectors' && !!this.page?.isOpen)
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

/** Returns the stage of a charge that has to be finished or paid before the next one. */
function stageToFinish({session}: LastCharge) {
  const stage = session && stageOf(session)
  return stage === 'charging' || stage === 'starting' || stage === 'owed' ? stage : undefined
}

/** Each page keeps the charge with which it was opened. */
export const ambrel = perFlow(() => new AmbrelController())

class OpenedCharges extends Set<AmbrelController> {
  dispose() {
    for (const charge of this) charge.dispose()
  }
}

/** All charges of which a page has been opened since the sign-in. */
const openedCharges = perUser(() => new OpenedCharges())

afterLifecycleChange.add(state => {
  for (const charge of openedCharges()) {
    if (state === 'resumed') charge.comeBack()
    else if (state === 'paused') charge.goAway()
  }
})
