import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {heldPaymentMethod} from '@/session/payments/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/payments/paymentMethods'
import {transitCards} from '../TransitCardStore'
import type {ZezCard} from '../zezRecords'

const presets = [2000, 5000, 10_000]
export const maxPesos = 25_000

/** An amount for a card, and a way to pay, until all can be used. */
export class TopUpDraft {
  pesos = 0
  /** An amount that no button offers. */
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

  /** Nobody's list changes it: the number may have been typed by hand. */
  get card(): ZezCard | undefined {
    return this.chosenCard ?? transitCards().selectedCard
  }

  get minPesos() {
    return this.isAutomatic ? 2000 : 1000
  }

  get amounts() {
    return this.typed ? [...presets, this.typed] : presets
  }

  /** What was chosen here; else what the card's nightly top-up uses, or the favourite. */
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

  /** What is known of them already can be used meanwhile. */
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

  /** What the person has seen, or chosen an amount for, stays, whatever comes later. */
  private hold() {
    this.chosen ??= this.method
    this.chosenCard ??= this.card
  }
}
