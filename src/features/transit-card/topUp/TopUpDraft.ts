import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {heldPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {transitCards} from '../TransitCardStore'
import type {ZezCard} from '../zezRecords'

const presets = [2000, 5000, 10_000]
export const maxPesos = 25_000

/** The card, amount and payment method of a top-up. */
export class TopUpDraft {
  pesos = 0
  /** An amount that the user has typed. */
  typed = 0
  areMethodsLoading = true
  private chosen: PaymentMethod | undefined = undefined

  constructor(
    readonly isAutomatic: boolean,
    private chosenCard: ZezCard | undefined = transitCards().selectedCard,
  ) {
    makeAutoObservable(this, {isAutomatic: false}, {autoBind: true})
    const {montoALT = 0} = this.card ?? {}
    if (isAutomatic && montoALT) this.choosePesos(montoALT)
  }

  /** Does not depend on the list of cards, because the card may not be saved. */
  get card(): ZezCard | undefined {
    return this.chosenCard ?? transitCards().selectedCard
  }

  get minPesos() {
    return this.isAutomatic ? 2000 : 1000
  }

  get amounts() {
    return this.typed ? [...presets, this.typed] : presets
  }

  /** The method that the user has chosen, else the one of the card's nightly top-up, or the favourite. */
  get method(): PaymentMethod | undefined {
    const methods = userDataState.current.formasDePago
    const ofCard = this.isAutomatic ? methods.find(({code}) => code === this.card?.idFormaPago) : undefined
    return heldPaymentMethod(this.chosen ?? ofCard, methods)
  }

  get canContinue() {
    return !!this.card && this.pesos > 0 && canPay('transitCard', this.method)
  }

  chooseCard(card: ZezCard) {
    this.chosenCard = card
  }

  choosePesos(pesos: number) {
    this.pesos = pesos
    if (pesos) this.hold()
    if (pesos && !presets.includes(pesos)) this.typed = pesos
  }

  chooseMethod(method: PaymentMethod) {
    this.chosen = method
  }

  /** Loads the payment methods. Meanwhile the known ones can be used. */
  async loadMethods(): Promise<boolean> {
    this.areMethodsLoading = true
    const isLoaded = await fetchPaymentMethods()
    this.endLoading()
    return isLoaded
  }

  private endLoading() {
    this.areMethodsLoading = false
    this.hold()
  }

  /** Keeps the card and the method that the page shows, even when newer lists would suggest others. */
  private hold() {
    this.chosen ??= this.method
    this.chosenCard ??= this.card
  }
}
