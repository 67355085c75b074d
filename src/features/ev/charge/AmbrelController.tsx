import {makeAutoObservable, runInAction} from 'mobx'
import {ask, type Question} from '@/design/questions'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {openPage, type ToastContent, type PageHandle} from '@/design/pageHandle'
import {isKnownEnd, makeChange} from '@/network/change'
import {reasonOf} from '@/network/operation'
import {generateTransactionId} from '@/network/transactionId'
import {preferences} from '@/platform/preferences'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {perUser} from '@/session/perUser'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {isCard, type PaymentMethod} from '@/session/payments/paymentMethods'
import {hasNoPaymentMethod} from '@/session/payments/paymentSelection'
import {pause} from '@/values/pause'
import {canPayCharge, chargePaymentMethod} from '../chargePaymentMethod'
import {
  endCharge,
  getChargeStatus,
  startCharge,
  tellProblem,
  userRequest,
  type ChargeSession,
  type EvUserStatus,
} from '../evApi'
import {logCharging, logEvView} from '../evEvents'
import {termsKey} from '../terms'
import {ChargePayment, type DebtOrigin, type PaymentStep} from './ChargePayment'
import {ChargeStartWait} from './ChargeStartWait'
import {showNotCompleted, tellStartFailed, tellTrouble, type StartFailure} from './chargeDialogs'
import {ChosenCharger} from './ChosenCharger'
import {FollowedCharge} from './FollowedCharge'
import {isUnderWay, stageOf} from './stageOf'

/** Where the person stands between the charger's code and the receipt. */
export type ChargeStep =
  | 'connectors'
  /** The charger has been asked to begin. */
  | 'starting'
  | 'charging'
  | 'finished'
  | 'redirecting'
  | PaymentStep

/** How long a charger may take to close a charge, in questions. */
const closingQuestions = 21
/** How long nobody may hear of a charge that is to begin, in questions. */
const silentQuestions = 40
/** A charge begins and ends once, however often the request arrives. */
const patiently = {showLoader: false, maxSearchMs: 120_000}

/** What somebody hears who does something else meanwhile. */
const toasts: Partial<Record<ChargeStep, ToastContent>> = {
  charging: {text: 'Tu auto se está cargando.'},
  finished: {text: 'Tu auto terminó de cargar.'},
  paid: {text: 'Pagamos la carga de tu auto.'},
  debtPaid: {text: 'Pagaste la carga de tu auto.'},
  paymentPending: {text: 'No pudimos cobrar la carga de tu auto.', type: 'error'},
  paymentFailed: {text: 'No pudimos cobrar la carga de tu auto.', type: 'error'},
  paymentUnclear: {text: 'Aún no sabemos si se pagó la carga de tu auto.', type: 'warning'},
}

type LastCharge = {id: string | undefined; payment: EvUserStatus['payment']; session?: ChargeSession}

/** What the bank still works on keeps nobody from the next charge. */
const keepsFromNext = ({state, payment}: EvUserStatus) =>
  payment === 'init' || payment === 'pending' || isUnderWay(state)

/** A charge at a public charger, from its code to its payment. */
class AmbrelController {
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
  /** Has no button: whatever ends the start takes it away. */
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

  /** The code of a charger was scanned or typed. */
  async handleScannedCode(code: string) {
    const last = await this.fetchLastCharge(keepsFromNext)
    if (last === 'untold') return tellTrouble('No se pudo obtener la información de la transacción.')
    if (!last) return
    if (last.id !== '' && last.payment === 'unknown') return tellTrouble()
    this.charger.code = code
    if (!(await this.goOnWith(last))) await this.openCharger()
  }

  /** A charge that begins or runs, or is still to be paid, comes before the next. False when there is none. */
  private async goOnWith(last: LastCharge): Promise<boolean> {
    this.begin(last)
    const stage = last.session && stageOf(last.session)
    if (stage === 'charging') this.showCharging()
    else if (stage === 'starting') {
      await this.openCharger()
      await this.awaitStart()
    } else if (stage === 'owed') {
      const {settlePendingPayment} = await import('./pendingPayment')
      await settlePendingPayment('charger')
    } else return false
    return true
  }

  /** The link and the notice of a charge that runs, wherever it has got to. */
  async resumeChargeInProgress() {
    const session = await this.recallLastCharge()
    if (!session) return
    switch (stageOf(session)) {
      case 'finished':
        return this.show('finished')
      case 'notCompleted':
        return showNotCompleted()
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
    if (await this.recallLastCharge()) this.show('finished')
  }

  async settleFromMap() {
    const session = await this.recallLastCharge()
    if (!session || stageOf(session) !== 'owed') return
    const {settlePendingPayment} = await import('./pendingPayment')
    await settlePendingPayment('map')
  }

  /** Nothing where there has been none, or where it can't be read: the person has been told, and what runs goes on. */
  private async recallLastCharge(): Promise<ChargeSession | undefined> {
    const last = await this.fetchLastCharge()
    if (last === 'untold' || (last && !last.session)) await tellProblem()
    if (!last || last === 'untold' || !last.session) return undefined
    this.begin(last)
    return last.session
  }

  /**
   * `untold`: there has been one, of which nothing could be read. Nothing for who has not waited, or where nobody says
   * whether there has been one: the person has been told.
   */
  private async fetchLastCharge(isOfInterest?: (status: EvUserStatus) => boolean) {
    const fetched = await fetchOnPage(() => this.askLastCharge(isOfInterest), 'Orvel Ambrel')
    if (fetched && !fetched.answer) await tellProblem('Lo sentimos, ha ocurrido un error')
    return fetched?.answer
  }

  private async askLastCharge(
    isOfInterest: (status: EvUserStatus) => boolean = () => true,
  ): Promise<LastCharge | 'untold' | undefined> {
    const answer = await userRequest()
    if (answer.kind !== 'answer') return undefined
    const {payment, chargeId: id, termsUrl} = answer.data
    runInAction(() => (this.termsUrl = termsUrl))
    if (id === '' || !isOfInterest(answer.data)) return {payment, id}
    if (id === undefined) return 'untold'
    const charge = await getChargeStatus(id)
    return charge.kind === 'answer' ? {payment, id, session: charge.data} : 'untold'
  }

  /** Nothing of an earlier charge may show in this one. */
  private begin({id, session}: Partial<LastCharge> = {}) {
    this.dispose()
    this.charge.begin(id, session)
    this.payment.forget()
    this.stopFailures = 0
    this.isStopping = false
    // Who still owes it pays with what they see, whatever becomes the favourite.
    this.chosenMethod = chargePaymentMethod()
  }

  async openCharger() {
    if (
      !(await fetchOnPage(
        () => Promise.all([this.loadTermsFlag(), this.charger.open(), fetchPaymentMethods()]),
        'Conectores',
      ))
    )
      return
    if (!this.charger.known) return tellProblem(this.charger.refusal)
    const {formasDePago} = userDataState.current
    if (!formasDePago.length && !hasNoPaymentMethod()) {
      return tellProblem('No pudimos cargar tus tarjetas. Inténtalo nuevamente.')
    }
    if (!formasDePago.some(isCard)) {
      logEvView('noCards')
      return openRoute('/ambrel/sin-tarjetas', {goal: 'charge'})
    }
    // From now on a new favourite changes nothing.
    runInAction(() => (this.chosenMethod = chargePaymentMethod()))
    this.show('connectors')
    logEvView('connectors')
    this.watchCharger()
  }

  async beginCharge() {
    const {method} = this
    const {connector} = this.charger
    if (!connector || !method || !this.canStart || this.step !== 'connectors') return
    this.begin({id: generateTransactionId()})
    this.chosenMethod = method
    this.step = 'starting'
    this.startWait = ask(() => <ChargeStartWait />)
    await this.acceptTerms()
    const order = {id: this.charge.id, method, connector}
    const answer = await makeChange(() => startCharge(order), 'anyResponse', patiently)
    if (answer.kind === 'lost') return this.giveUpStart('untold', reasonOf(answer))
    if (isKnownEnd(answer)) return this.endStartWait()
    await (answer.kind === 'answer' && answer.data === 5 ? this.awaitStart() : this.refuseStart(reasonOf(answer)))
  }

  /** Another charge may be in the way, which their other phone has begun, or of whose beginning nobody has heard. */
  private async refuseStart(words: string) {
    const last = await this.askLastCharge(keepsFromNext)
    this.step = 'connectors'
    if (!last || last === 'untold' || !(await this.goOnWith(last))) return this.giveUpStart('refused', words)
    // Whoever does not want to pay it now stays at the charger.
    if (this.step === 'connectors') this.watchCharger()
  }

  /** Chargers take up to two minutes. */
  private async awaitStart() {
    this.show('starting')
    this.startWait ??= ask(() => <ChargeStartWait />)
    const outcome = await new Promise<'charging' | StartFailure>(settle => {
      let hasClosed = false
      let lost = 0
      this.charge.follow(answer => {
        const isSilent = answer.kind === 'lost' || (answer.kind === 'refused' && !answer.code)
        if (isSilent) return ++lost > silentQuestions ? end('untold') : 'again'
        if (answer.kind === 'refused') return end('failed')
        lost = 0
        const {state} = answer.data
        if (state === 'charging') return end('charging')
        if (state === 'closed') return end(hasClosed ? 'timedOut' : 'failed')
        if (state === 'closing' && hasClosed) return end('timedOut')
        if (state === 'validating' || state === 'closing') hasClosed = true
        return 'again'

        function end(result: 'charging' | StartFailure) {
          settle(result)
          return 'done' as const
        }
      })
    })
    if (outcome !== 'charging') return this.giveUpStart(outcome)
    this.endStartWait()
    this.advance('charging')
    this.followCharging()
  }

  private async giveUpStart(reason: StartFailure, words = '') {
    this.endStartWait()
    await tellStartFailed(reason, words)
    this.step = 'connectors'
    // This charger does not want to: the person leaves it.
    if (reason === 'refused') return this.page?.close()
    await this.charger.charger.load()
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
      const stage = stageOf(answer.data)
      if (stage === 'starting' || stage === 'charging' || stage === 'closing') return 'again'
      if (stage === 'finished') this.advance('finished')
      else if (stage === 'notCompleted') void this.endUncompleted()
      else void this.afterChargeClosed()
      return 'done'
    })
  }

  private endUncompleted() {
    const {page} = this
    if (page?.isInFront) return showNotCompleted().then(this.leave)
    page?.tell({text: 'No pudimos completar la carga de tu auto. No te cobraremos nada.', type: 'error'})
    page?.close()
  }

  async endCharge() {
    this.isStopping = true
    const {id} = this.charge
    const answer = await makeChange(() => endCharge(id), 'again', patiently)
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

  /** Whatever runs at the charger goes on. */
  async leave() {
    this.dispose()
    await leaveService()
  }

  showCharging() {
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

  /** What may have changed while nobody looked is asked for again. */
  comeBack() {
    if (!this.page?.isOpen) return
    if (this.step === 'charging') this.startChargeStatusPoll()
    if (this.step === 'connectors') this.watchCharger()
  }

  /** Nobody looks: only a charge that is to begin and a payment are still followed. */
  goAway() {
    if (this.step === 'charging' || this.step === 'connectors') this.stopAsking()
  }

  /** For whoever has asked for it: the page comes to them. */
  private show(step: ChargeStep) {
    this.step = step
    if (this.page?.isInFront) return
    this.page?.close()
    this.page = openPage('/ambrel/carga')
  }

  /** The charge has got there by itself: nobody is led away from what they do meanwhile. */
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

export const ambrel = perUser(() => new AmbrelController())

afterLifecycleChange.add(state => {
  if (state === 'resumed') ambrel().comeBack()
  else if (state === 'paused') ambrel().goAway()
})
