import {makeAutoObservable, runInAction} from 'mobx'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {heldPaymentMethod, isFavouritePaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {accepts, canPay, isCard, walletMethod, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {PaymentType} from '@/values/enumerations'
import {latestOnly} from '@/values/latest'
import {isWalletReady} from '@/features/wallet'
import {showCourierNotice} from '../../courierNotice'
import {fetchDiscountQuote, fetchShipmentQuote, type ShipmentQuote} from '../quotesApi'
import type {ShipmentDraft} from '../ShipmentDraft'
import {tellNoPrice} from './tellNoPrice'

const outside = {fetchDiscountQuote, fetchShipmentQuote, fetchPaymentMethods, isWalletReady, tellNoPrice}

export const codeNotChecked = 'No pudimos revisar tu código de descuento. Inténtalo nuevamente.'

/** The price of a parcel and its payment method. Each checkout has its own. */
export class ShipmentCheckout {
  method: PaymentMethod | undefined = undefined
  /** The card that was chosen last, which is shown beside the wallet. */
  card: PaymentMethod | undefined = undefined
  isPaidByReceiver = false
  /** The discount code in the field. */
  code = ''
  /** The discount code of the last price query. Empty without one. */
  private pricedCode = ''
  /** The price is being requested, so the user can't pay yet. */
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

  /** The receiver can only pay at their door, not at a point. */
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

  /** The back end's name for the payment method. */
  get methodCode() {
    if (this.isPaidByReceiver) return 'RECEIVER'
    return this.method ? PaymentType[this.method.kind] : ''
  }

  async prepare() {
    await this.ask.fetchPaymentMethods()
    if (!this.hasPaymentChoice) this.choosePreferred()
  }

  private choosePreferred() {
    const methods = userDataState.current.formasDePago
    const favourite = methods.find(method => isFavouritePaymentMethod(method))
    this.setPayment(favourite ?? walletMethod(methods) ?? methods[0], false)
  }

  /** Returns `false`, and changes nothing, when the wallet can't pay from this phone. */
  async choose(method: PaymentMethod): Promise<boolean> {
    if (method.kind === 'wallet' && !(await this.ask.isWalletReady())) return false
    const isOther = method.code !== this.method?.code
    this.setPayment(method, false)
    if (isOther) await this.requestPriceAgain()
    return true
  }

  async choosePaymentByReceiver() {
    if (this.isPaidByReceiver) return
    this.setPayment(undefined, true)
    await this.requestPriceAgain()
  }

  private setPayment(method: PaymentMethod | undefined, isPaidByReceiver: boolean) {
    this.method = method
    if (method && isCard(method)) this.card = method
    // A card that can't pay for parcels is only shown while it is chosen.
    else if (this.card && !accepts('courier', this.card.kind)) this.card = undefined
    this.isPaidByReceiver = isPaidByReceiver
  }

  setCode(code: string) {
    this.code = code
  }

  get isCodeAccepted() {
    return !!this.quote.coupon && this.code === this.pricedCode
  }

  /** Requests the price again, because a code may only be valid for some payment methods. */
  private async requestPriceAgain(refusal = 'Tu código de descuento no es válido con este método de pago.') {
    const answer = this.pricedCode ? await this.applyCode(this.pricedCode) : 'applied'
    if (answer === 'lost') showCourierNotice(codeNotChecked)
    if (answer !== 'refused') return
    showCourierNotice(refusal)
    await this.priceWithoutCode()
  }

  /** Requests the price with a code. Returns `undefined` when another price has been requested meanwhile. */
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

  /** Requests the price again, which may have changed. */
  refreshPrice() {
    return this.pricedCode ? this.requestPriceAgain('Tu código de descuento ya no es válido.') : this.priceWithoutCode()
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

  /** Updates everything when the user returns. Without a response price and day of delivery stay. */
  async freshen() {
    await this.ask.fetchPaymentMethods()
    // A payment that has started keeps the price that the user has seen.
    if (this.isPaying) return
    this.dropLostMethods()
    await (this.pricedCode ? this.refreshPrice() : this.askPlainPrice())
  }

  /** Removes cards that were deleted meanwhile, for example on another phone. */
  private dropLostMethods() {
    this.card &&= heldPaymentMethod(this.card)
    this.setPayment(this.method && heldPaymentMethod(this.method), this.isPaidByReceiver)
  }

  /** Returns `undefined` when another price has been requested meanwhile. */
  private async whilePricing<Answer>(question: Promise<Answer>): Promise<Answer | undefined> {
    this.isPricing = true
    const answer = await this.latest(question)
    if (answer) runInAction(() => (this.isPricing = false))
    return answer
  }

  private takeQuote(quote: ShipmentQuote) {
    this.quote = quote
  }

  /** Ignores a price that arrives after the user has left. */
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
