import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {preferredPaymentMethod} from '@/session/payments/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/payments/paymentMethods'
import {transitCards} from '../TransitCardStore'

const presets = [2000, 5000, 10_000]
export const mostPesos = 25_000

/** An amount and a way to pay, until both can be used. */
export class TopUpDraft {
  pesos = 0
  /** An amount that no button offers. */
  typed = 0
  areMethodsLoading = true
  private chosen: PaymentMethod | undefined = undefined

  constructor(readonly isAutomatic: boolean) {
    makeAutoObservable(this, {isAutomatic: false}, {autoBind: true})
    const {montoALT = 0} = transitCards().selectedCard ?? {}
    if (isAutomatic && montoALT) this.choosePesos(montoALT)
  }

  get leastPesos() {
    return this.isAutomatic ? 2000 : 1000
  }

  get amounts() {
    return this.typed ? [...presets, this.typed] : presets
  }

  /** What was chosen here; else what the card's nightly top-up uses, or the favourite. */
  get method(): PaymentMethod | undefined {
    const methods = userDataState.current.formasDePago
    const withId = (id?: string) => methods.find(({code}) => code === id)
    const ofCard = this.isAutomatic ? withId(transitCards().selectedCard?.idFormaPago) : undefined
    return withId(this.chosen?.code) ?? ofCard ?? preferredPaymentMethod(methods)
  }

  get canContinue() {
    return this.pesos > 0 && canPay('transitCard', this.method)
  }

  choosePesos(pesos: number) {
    this.pesos = pesos
    if (pesos && !presets.includes(pesos)) this.typed = pesos
  }

  chooseMethod(method: PaymentMethod) {
    this.chosen = method
  }

  /** What is known of them already can be used meanwhile. */
  async loadMethods(): Promise<boolean> {
    this.areMethodsLoading = true
    const isLoaded = await fetchPaymentMethods()
    this.endLoading()
    return isLoaded
  }

  private endLoading() {
    this.areMethodsLoading = false
    // What the person has seen stays, whatever becomes the favourite.
    this.chosen ??= this.method
  }
}
