import {makeAutoObservable, runInAction} from 'mobx'
import {fetchPaymentMethods} from '../../../../session/payments/fetchPaymentMethods'
import {preferredPaymentMethod} from '../../../../session/payments/paymentSelection'
import {canPay, type PaymentMethod} from '../../../../session/payments/paymentMethods'
import {PaymentType} from '../../../../values/enumerations'
import {isWalletReady} from '../../../wallet'
import {showCourierNotice} from '../../courierNotice'
import {fetchDiscountQuote, fetchShipmentQuote, type ShipmentQuote} from '../quotesApi'
import type {ShipmentDraft} from '../ShipmentDraft'

const outside = {fetchDiscountQuote, fetchShipmentQuote, fetchPaymentMethods, isWalletReady}

/** What a parcel costs, and how it is paid. Leaving the checkout forgets it. */
export class ShipmentCheckout {
  method: PaymentMethod | undefined = undefined
  /** The one that was chosen last stays in view beside the wallet. */
  card: PaymentMethod | undefined = undefined
  isPaidByReceiver = false
  /** Whether this phone has the wallet's session. */
  isWalletOpen = false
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
    const isOpen = this.method?.kind !== 'wallet' || this.isWalletOpen
    return canPay('courier', this.method) && isOpen
  }

  /** As the back end calls the way to pay. */
  get methodCode() {
    if (this.isPaidByReceiver) return 'RECEIVER'
    return this.method ? PaymentType[this.method.kind] : ''
  }

  async prepare() {
    const [isWalletOpen] = await Promise.all([this.ask.isWalletReady(), this.ask.fetchPaymentMethods()])
    runInAction(() => {
      this.isWalletOpen = isWalletOpen
      this.setPayment(preferredPaymentMethod(), false)
    })
  }

  /** False when the wallet cannot pay from this phone; then nothing has changed. */
  async choose(method: PaymentMethod): Promise<boolean> {
    if (method.kind === 'wallet') {
      const isWalletOpen = await this.ask.isWalletReady()
      runInAction(() => (this.isWalletOpen = isWalletOpen))
      if (!isWalletOpen) return false
    }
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
    if (method && method.kind !== 'wallet') this.card = method
    this.isPaidByReceiver = isPaidByReceiver
  }

  setCode(code: string) {
    this.code = code
    this.isCodeAccepted = false
  }

  /** A code may count for some ways to pay only. */
  private async priceAnew() {
    const {coupon} = this.quote
    if (!coupon || (await this.applyCode(coupon, this.isCodeAccepted))) return
    showCourierNotice('Tu código de descuento no es válido con este método de pago.')
    await this.priceWithoutCode()
  }

  /** False when the code does not count; the price stays as it was. */
  async applyCode(coupon = this.code, isCodeAccepted = true): Promise<boolean> {
    const {bag, origin, destination} = this.draft
    const quote = await this.ask.fetchDiscountQuote({
      size: bag!.size,
      origin: origin!.idNimbo,
      destination: destination!.place,
      coupon,
      paymentMethod: this.isPaidByReceiver ? '' : this.methodCode,
    })
    if (quote) this.takeQuote(quote, isCodeAccepted)
    return !!quote
  }

  /** It may have changed since the checkout was opened. */
  refreshPrice() {
    return this.quote.coupon ? this.priceAnew() : this.priceWithoutCode()
  }

  async priceWithoutCode() {
    const {data} = await quoteShipment(this.draft, this.ask.fetchShipmentQuote)
    if (data) this.takeQuote(data, false)
  }

  private takeQuote(quote: ShipmentQuote, isCodeAccepted: boolean) {
    this.quote = quote
    this.isCodeAccepted = isCodeAccepted
  }

  setPaying(isPaying: boolean) {
    this.isPaying = isPaying
  }
}

export const quoteShipment = ({bag, origin, destination}: ShipmentDraft, fetch = fetchShipmentQuote) =>
  fetch(bag!.size, origin!.idNimbo, destination!.point?.id ?? destination!.place)
