import {makeAutoObservable, runInAction} from 'mobx'
import {showAlert} from '../../../design/dialogs'
import {AmplitudService, FBAppEvents, parkingLogScreenView} from '../../../platform/analytics'
import {pay, type PaymentState} from '../../../session/payments/payment'
import {pause} from '../../../values/pause'
import {loadParkingHome} from '../start/loadParkingHome'
import {openParkingScreen} from '../openParkingScreen'
import {fetchParkingDebts, payParkingDebt, type Debt} from '../parkingApi'

type Refusal = {code: number; title: string; text: string}

const views = {
  authorising: [188, '/pagEstDeu_validacionPago', 'Pago Estacionamiento Deuda - Validacion de Pago', 'pagEstDeu'],
  paid: [262, '/pagEstDeu_PagoAprobado', 'Pago Estacionamiento Deuda  - Pago Aprobado', 'pagEstDeu'],
  refused: [189, '/pagEstDeu_pagoErroneo', 'Pago Estacionamiento Deuda - Pago Erroneo', 'pagEstDeu'],
} satisfies Record<string, Parameters<typeof parkingLogScreenView>>

/** A refusal after which the person may try the same again, and one that asks for another way to pay. */
const tryAgain = 3
const payOtherwise = 5

/** A stay that could not be charged by itself, and is paid by hand. */
export class DebtPayment {
  step: 'checkout' | 'authorising' | 'paid' | 'unclear' | Refusal = 'checkout'
  private wasAnswered = false

  constructor(readonly debt: Debt) {
    makeAutoObservable<this, 'wasAnswered'>(this, {wasAnswered: false}, {autoBind: true})
  }

  get needsOtherMethod(): boolean {
    return typeof this.step === 'object' && this.step.code === payOtherwise
  }

  backToCheckout() {
    this.step = 'checkout'
  }

  async start() {
    this.step = 'authorising'
    parkingLogScreenView(...views.authorising)
    const {debt} = this
    const outcome = await pay<void, Refusal>({
      what: `estacionamiento:${debt.tipo}:${debt.fechaSalida.getTime()}`,
      newId: () => '',
      send: () => this.send(),
      ask: () => this.ask(),
      every: 3000,
      times: 4,
    })
    if (outcome.kind === 'paid') return this.celebrate()
    if (outcome.kind === 'refused') {
      if (outcome.refusal.code === tryAgain) parkingLogScreenView(...views.refused)
      return runInAction(() => (this.step = outcome.refusal))
    }
    if (!this.wasAnswered || !outcome.neverArrived) return runInAction(() => (this.step = 'unclear'))
    await showAlert({
      kind: 'error',
      title: 'Error de conexión',
      message: 'Lo sentimos, hubo un error de conexión. Por favor, inténtalo más tarde.',
      primaryLabel: 'Entendido',
    })
    openParkingScreen('home')
  }

  private async send(): Promise<PaymentState<void, Refusal>> {
    const answer = await payParkingDebt(this.debt)
    this.wasAnswered = !!answer
    if (answer?.code === 1) return {kind: 'paid', receipt: undefined}
    // A code that nobody knows proves nothing.
    if (!answer || ![tryAgain, payOtherwise].includes(answer.code)) return {kind: 'running'}
    const {code, message, detail} = answer
    return {kind: 'refused', refusal: {code, title: message, text: detail}}
  }

  /** What is owed no more has been paid. */
  private async ask(): Promise<PaymentState<void, Refusal>> {
    const answer = await fetchParkingDebts()
    if (!answer) return {kind: 'running'}
    const {tipo, fechaSalida} = this.debt
    const isOwed = answer.deudas?.some(
      debt => debt.tipo === tipo && debt.fechaSalida.getTime() === fechaSalida.getTime(),
    )
    return isOwed ? {kind: 'unknown'} : {kind: 'paid', receipt: undefined}
  }

  private async celebrate() {
    void AmplitudService.logEvent('respuestaPago', {funnel: 'Parking', mall: this.debt.tipo})
    runInAction(() => (this.step = 'paid'))
    parkingLogScreenView(...views.paid)
    void FBAppEvents.tagEvent('pagEstDeu_PagoAprobado')
    await pause(2000)
    await loadParkingHome()
  }
}
