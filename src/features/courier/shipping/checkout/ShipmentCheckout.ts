import {makeAutoObservable, runInAction} from 'mobx'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {heldPaymentMethod, isFavouritePaymentMethod} from '@/session/payments/paymentSelection'
import {canPay, isCard, isTaken, walletMethod, type PaymentMethod} from '@/session/payments/paymentMethods'
import {PaymentType} from '@/values/enumerations'
import {latestOnly} from '@/values/latest'
import {isWalletReady} from '@/features/wallet'
import {showCourierNotice} from '../../courierNotice'
import {fetchDiscountQuote, fetchShipmentQuote, type ShipmentQuote} from '../quotesApi'
import type {ShipmentDraft} from '../ShipmentDraft'
import {tellNoPrice} from './tellNoPrice'

const outside = {fetchDiscountQuote, fetchShipmentQuote, fetchPaymentMethods, isWalletReady, tellNoPrice}

export const codeNotChecked = 'No pudimos revisar tu código de descuento. Inténtalo nuevamente.'

/** What a parcel costs, and how it is paid. Leaving the checkout forgets it. */
export class ShipmentCheckout {
  method: PaymentMethod | undefined = undefined
  /** The one that was chosen last stays in view beside the wallet. */
  card: PaymentMethod | undefined = undefined
  isPaidByReceiver = false
  /** In the field. */
  code = ''
  /** With which the price was last asked for; nothing without one. */
  private pricedCode = ''
  /** What it costs is being asked for: nobody can pay meanwhile. */
  isPricing = false
  isPaying = false
  private readonly latest = latestOnly()

  constructor(
    readonly draft: ShipmentDraft,
    public quote: ShipmentQuote,
    private ask = outside,
  ) {
    makeAutoObservable<this, 'ask' | 'latest'>(this, {draft: false, ask: false, latest: false}, {autoBind: true})
  }

  /** The courier takes the money at the door only. */
  get allowsPaymentByReceiver() {
    return !this.draft.destination?.point
  }

  get hasPaymentChoice() {
    return this.isPaidByReceiver || !!this.method
  }

  get canPay() {
    if (this.isPaying || this.isPricing) return false
    if (this.isPaidByReceiver) return true
    return canPay('courier', this.method)
  }

  /** As the back end calls the way to pay. */
  get methodCode() {
    if (this.isPaidByReceiver) return 'RECEIVER'
    return this.method ? PaymentType[this.method.kind] : ''
  }

  async prepare() {
    await this.ask.fetchPaymentMethods()
    this.choosePreferred()
  }

  private choosePreferred() {
    const methods = userDataState.current.formasDePago
    const favourite = methods.find(method => isFavouritePaymentMethod(method))
    this.setPayment(favourite ?? walletMethod(methods) ?? methods[0], false)
  }

  /** False when the wallet cannot pay from this phone; then nothing has changed. */
  async choose(method: PaymentMethod): Promise<boolean> {
    if (method.kind === 'wallet' && !(await this.ask.isWalletReady())) return false
    const isOther = method.code !== this.method?.code
    this.setPayment(method, false)
    if (isOther) await this.priceAnew()
    return true
  }

  async choosePaymentByReceiver() {
    if (this.isPaidByReceiver) return
    this.setPayment(undefined, true)
    await this.priceAnew()
  }

  private setPayment(method: PaymentMethod | undefined, isPaidByReceiver: boolean) {
    this.method = method
    if (method && isCard(method)) this.card = method
    // What can't pay is seen only as long as it is chosen.
    else if (this.card && !isTaken('courier', this.card.kind)) this.card = undefined
    this.isPaidByReceiver = isPaidByReceiver
  }

  setCode(code: string) {
    this.code = code
  }

  /** It stands in the field as it has been taken. */
  get isCodeAccepted() {
    return !!this.quote.coupon && this.code === this.pricedCode
  }

  /** A code may count for some ways to pay only. */
  private async priceAnew(refusal = 'Tu código de descuento no es válido con este método de pago.') {
    const answer = this.pricedCode ? await this.applyCode(this.pricedCode) : 'applied'
    if (answer === 'lost') showCourierNotice(codeNotChecked)
    if (answer !== 'refused') return
    showCourierNotice(refusal)
    await this.priceWithoutCode()
  }

  /** Unless the code counts, the price stays as it was. Nothing when another price has been asked for since. */
  async applyCode(code = this.code): Promise<'applied' | 'refused' | 'lost' | undefined> {
    const {bag, origin, destination} = this.draft
    this.pricedCode = code
    const question = this.ask.fetchDiscountQuote({
      size: bag!.size,
      origin: origin!.idNimbo,
      destination: destination!.place,
      coupon: code,
      paymentMethod: this.isPaidByReceiver ? '' : this.methodCode,
    })
    const answer = await this.whilePricing(question)
    if (answer?.kind === 'applied') this.takeQuote(answer.quote)
    else if (answer) runInAction(() => (this.pricedCode = this.quote.coupon))
    return answer?.kind
  }

  /** It may have changed since the checkout was opened. */
  refreshPrice() {
    return this.pricedCode ? this.priceAnew('Tu código de descuento ya no es válido.') : this.priceWithoutCode()
  }

  async priceWithoutCode() {
    this.pricedCode = ''
    const answer = await this.askPlainPrice()
    if (answer && answer.kind !== 'answer') await this.ask.tellNoPrice(answer, this.priceWithoutCode)
  }

  private async askPlainPrice() {
    const answer = await this.whilePricing(quoteShipment(this.draft, this.ask.fetchShipmentQuote))
    if (answer?.kind === 'answer') this.takeQuote(answer.data)
    return answer
  }

  /** For whoever comes back after a while. Without an answer the price and the day of delivery stay as they were. */
  async freshen() {
    await this.ask.fetchPaymentMethods()
    // What they have begun to pay stays as they have seen it.
    if (this.isPaying) return
    this.dropLostMethods()
    await (this.pricedCode ? this.refreshPrice() : this.askPlainPrice())
  }

  /** Another phone may have taken a card away. */
  private dropLostMethods() {
    this.card &&= heldPaymentMethod(this.card)
    this.setPayment(this.method && heldPaymentMethod(this.method), this.isPaidByReceiver)
  }

  /** Of several questions the latest counts. */
  private async whilePricing<Answer>(question: Promise<Answer>): Promise<Answer | undefined> {
    this.isPricing = true
    const answer = await this.latest(question)
    if (answer) runInAction(() => (this.isPricing = false))
    return answer
  }

  private takeQuote(quote: ShipmentQuote) {
    this.quote = quote
  }

  /** Whoever has left hears no more of its price. */
  leave() {
    void this.latest(Promise.resolve())
    this.isPricing = false
  }

  setPaying(isPaying: boolean) {
    this.isPaying = isPaying
  }
}

export const quoteShipment = ({bag, origin, destination}: ShipmentDraft, fetch = fetchShipmentQuote) =>
  fetch(bag!.size, origin!.idNimbo, destination!.point?.id ?? destination!.place)
