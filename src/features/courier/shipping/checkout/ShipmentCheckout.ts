import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {isFavouritePaymentMethod} from '@/session/payments/paymentSelection'
import {canPay, isCard, isTaken, walletMethod, type PaymentMethod} from '@/session/payments/paymentMethods'
import {PaymentType} from '@/values/enumerations'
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
  code = ''
  isCodeAccepted = false
  isPaying = false

  constructor(
    readonly draft: ShipmentDraft,
    public quote: ShipmentQuote,
    private ask = outside,
  ) {
    makeAutoObservable<this, 'ask'>(this, {draft: false, ask: false}, {autoBind: true})
  }

  /** The courier takes the money at the door only. */
  get allowsPaymentByReceiver() {
    return !this.draft.destination?.point
  }

  get hasPaymentChoice() {
    return this.isPaidByReceiver || !!this.method
  }

  get canPay() {
    if (this.isPaying) return false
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
    this.isCodeAccepted = false
  }

  /** A code may count for some ways to pay only. */
  private async priceAnew(refusal = 'Tu código de descuento no es válido con este método de pago.') {
    const {coupon} = this.quote
    const answer = coupon ? await this.applyCode(coupon, this.isCodeAccepted) : 'applied'
    if (answer === 'lost') showCourierNotice(codeNotChecked, 'error', {replaces: true})
    if (answer !== 'refused') return
    showCourierNotice(refusal, 'error', {replaces: true})
    await this.priceWithoutCode()
  }

  /** Unless the code counts, the price stays as it was. */
  async applyCode(coupon = this.code, isCodeAccepted = true): Promise<'applied' | 'refused' | 'lost'> {
    const {bag, origin, destination} = this.draft
    const answer = await this.ask.fetchDiscountQuote({
      size: bag!.size,
      origin: origin!.idNimbo,
      destination: destination!.place,
      coupon,
      paymentMethod: this.isPaidByReceiver ? '' : this.methodCode,
    })
    if (answer.kind === 'applied') this.takeQuote(answer.quote, isCodeAccepted)
    return answer.kind
  }

  /** It may have changed since the checkout was opened. */
  refreshPrice() {
    return this.quote.coupon ? this.priceAnew('Tu código de descuento ya no es válido.') : this.priceWithoutCode()
  }

  async priceWithoutCode() {
    const answer = await quoteShipment(this.draft, {fetch: this.ask.fetchShipmentQuote, showLoader: true})
    if (answer.kind === 'answer') this.takeQuote(answer.data, false)
    else await this.ask.tellNoPrice(answer, this.priceWithoutCode)
  }

  private takeQuote(quote: ShipmentQuote, isCodeAccepted: boolean) {
    this.quote = quote
    this.isCodeAccepted = isCodeAccepted
  }

  setPaying(isPaying: boolean) {
    this.isPaying = isPaying
  }
}

export const quoteShipment = (
  {bag, origin, destination}: ShipmentDraft,
  {fetch = fetchShipmentQuote, showLoader = false} = {},
) => fetch(bag!.size, origin!.idNimbo, destination!.point?.id ?? destination!.place, {showLoader})
