import {makeAutoObservable, runInAction} from 'mobx'
import {showAlert} from '@/design/dialogs'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {AmplitudService, FBAppEvents, parkingLogScreenView} from '@/platform/analytics'
import {tellTotalChanged} from '@/session/payments/paymentMessages'
import {payOnce} from '@/session/payments/payment'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {pause} from '@/values/pause'
import {loadParkingHome} from '../start/loadParkingHome'
import type {Debt} from '../parkingApi'
import {isSameStay, parkingHome} from '../ParkingHome'
import {debtAdapter, noConnection, refusalCodes, type DebtRefusal} from './debtAdapter'

const views = {
  authorising: [188, '/pagEstDeu_validacionPago', 'Pago Estacionamiento Deuda - Validacion de Pago', 'pagEstDeu'],
  paid: [262, '/pagEstDeu_PagoAprobado', 'Pago Estacionamiento Deuda  - Pago Aprobado', 'pagEstDeu'],
  refused: [189, '/pagEstDeu_pagoErroneo', 'Pago Estacionamiento Deuda - Pago Erroneo', 'pagEstDeu'],
} satisfies Record<string, Parameters<typeof parkingLogScreenView>>

/** The manual payment of a stay that could not be charged automatically. */
export class DebtPayment {
  step: 'checkout' | 'authorising' | 'paid' | 'unclear' | DebtRefusal = 'checkout'
  /** The back end's latest message about a payment in process. */
  message: string | undefined = undefined

  constructor(public debt: Debt) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get needsOtherMethod(): boolean {
    return typeof this.step === 'object' && this.step.code === refusalCodes.needsOtherMethod
  }

  backToCheckout() {
    this.step = 'checkout'
  }

  async start() {
    const page = pageInFront()
    // What had to be checked before paying would otherwise lie over the result.
    OrvelToastController.hide()
    this.step = 'authorising'
    parkingLogScreenView(...views.authorising)
    const {tipo, fechaSalida, nombreMall, monto: total = 0} = this.debt
    const method = parkingHome().paymentMethod
    const leftAt = fechaSalida.getTime()
    const outcome = await payOnce(debtAdapter, {
      what: `estacionamiento:${tipo}:${leftAt}`,
      id: tipo,
      order: {tipo, leftAt},
      total,
      words: paymentInWords(total, nombreMall, method && withMethod(method)),
      price: () => this.askPrice(),
    })
    if (outcome.kind === 'paid') return this.showPaid(page)
    if (outcome.kind === 'refused' && outcome.refusal.code === refusalCodes.canRepeat)
      parkingLogScreenView(...views.refused)
    const steps = {notPaid: 'checkout', running: 'unclear'} as const
    runInAction(() => {
      this.message = outcome.kind === 'running' ? outcome.message : undefined
      this.step = outcome.kind === 'refused' ? outcome.refusal : steps[outcome.kind]
    })
  }

  /**
   * Requests the present price. Returns 0 for a debt that no longer exists: the response to the order tells whether it
   * was paid. Also checks that the page shows the payment method that parking charges, because the order does not name
   * one.
   */
  private async askPrice() {
    const home = parkingHome()
    const shown = home.paymentMethod?.code
    const isLoaded = await home.account.load()
    const owed = home.debts.find(debt => isSameStay(debt, this.debt))
    const isUnknown = home.hasDebts && (!home.debts.length || (!!owed && owed.monto === undefined))
    if (!isLoaded || home.owed.hasFailed || isUnknown) {
      const {title, text: message} = noConnection
      await showAlert({kind: 'error', title, message, primaryLabel: 'Entendido'})
      return undefined
    }
    if (owed && owed.monto !== this.debt.monto) {
      // The page shows the present price, also a lower one, and the next tap pays it.
      runInAction(() => (this.debt = owed))
      tellTotalChanged()
      return undefined
    }
    if (home.paymentMethod?.code !== shown) {
      OrvelToastController.show('Tu método de pago cambió. Revísalo antes de pagar.', 'warning')
      return undefined
    }
    return owed?.monto ?? 0
  }

  private async showPaid(page: PageHandle) {
    AmplitudService.logEvent('respuestaPago', {funnel: 'Parking', mall: this.debt.tipo})
    runInAction(() => (this.step = 'paid'))
    parkingHome().settle(this.debt)
    parkingLogScreenView(...views.paid)
    FBAppEvents.tagEvent('pagEstDeu_PagoAprobado')
    if (!(await page.isBackInFront())) return
    await pause(2000)
    if (page.isInFront) await loadParkingHome()
  }
}
