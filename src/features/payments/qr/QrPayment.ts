import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {pageInFront} from '@/design/pageHandle'
import {tellFailure} from '@/network/change'
import {userDataState} from '@/session/appState'
import {tellTotalChanged} from '@/session/payments/paymentMessages'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import type {LastMessage} from '@/session/payments/followPayment'
import {payOnce, type OutcomeOfOne} from '@/session/payments/payment'
import {askAgain} from '@/session/payments/recall'
import {hasNoPaymentMethod, heldPaymentMethod, preferredPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {PaymentType} from '@/values/enumerations'
import {latestOnly} from '@/values/latest'
import type {AnyText} from '@/values/records'
import {
  applyCouponToSale,
  CheckoutCouponState,
  couponsForCompany,
  discountsOf,
  type LoyaltyCoupon,
} from '@/features/loyalty'
import {refreshBalanceIfUnlocked} from '@/features/wallet'
import {authoriseMethod} from '../checkout/authoriseMethod'
import {askSalePrice, type SalePreauthorization} from '../checkout/preauthoriseSale'
import {remindOfCoupons} from '../checkout/remindOfCoupons'
import {fetchQrSale, type QrPaymentError} from './qrApi'
import {
  logAddMethodView,
  logApprovedView,
  logCheckoutView,
  logErrorView,
  logLoaderView,
  logNoMethods,
  logNotAdmittedView,
  logPaid,
  logRead,
  logReadError,
} from './qrEvents'
import {nameOfQrSale, qrAdapter} from './qrAdapter'
import {admittedKinds, toPrice, type QrSale} from './qrSale'

type Step =
  | {kind: 'reading' | 'noMethods' | 'notAdmitted' | 'checkout' | 'addingMethod' | 'approved'}
  | {kind: 'unreadable'; error: QrPaymentError}
  | {kind: 'starting' | 'processing'}
  /** `wasStarted` is `true` for a payment that the bank has refused, and `false` for one that has never begun. */
  | {kind: 'refused'; error: QrPaymentError; wasStarted: boolean}
  /** It is still unknown whether the payment has succeeded. */
  | ({kind: 'unclear'} & LastMessage)

/** Without a response by then, the user can try again. */
const maxConfirmSeconds = 15

const costsTheSame = ({data_venta: one}: QrSale, {data_venta: other}: QrSale) =>
  one.monto_venta === other.monto_venta && one.total_pago === other.total_pago

/** Has code 1, because the page only shows the message with this code. */
const methodsUnknown = {code: 1, message: 'No pudimos cargar tus tarjetas. Inténtalo nuevamente.'}

/** State of the payment of one sale at a partner's till, from its code to the receipt. */
export class QrPayment {
  step: Step = {kind: 'reading'}
  sale: QrSale | undefined = undefined
  private picked: PaymentMethod | undefined = undefined
  readonly coupon = new CheckoutCouponState()
  private price: SalePreauthorization | undefined = undefined
  /** The price is being requested. The user can't pay meanwhile. */
  isPricing = false
  hasPriceFailed = false
  private readonly latest = latestOnly()

  constructor(
    readonly qrId: string,
    readonly isFromLink: boolean,
  ) {
    makeAutoObservable<this, 'price' | 'latest' | 'picked'>(
      this,
      {sale: observableRef, picked: observableRef, price: observableRef, coupon: false, latest: false},
      {autoBind: true},
    )
  }

  get methods(): PaymentMethod[] {
    return userDataState.current.formasDePago
  }

  get chosen(): PaymentMethod | undefined {
    return heldPaymentMethod(this.picked)
  }

  /** Whether the loyalty programme prices the sale, so that coupons can be used. */
  get takesCoupons(): boolean {
    return !!this.sale?.data_configuracion.autorizador_fidelidad
  }

  get coupons(): LoyaltyCoupon[] {
    return this.sale ? couponsForCompany(this.sale.data_comercio.fidelidad_codigo_empresa) : []
  }

  get couponState(): string {
    return this.price?.couponState ?? '1'
  }

  get discounts(): {label: AnyText; pesos: number}[] {
    const merchants = this.sale?.data_venta.monto_descuento_comercio ?? 0
    return [
      ...(merchants ? [{label: 'Descuento Comercio', pesos: merchants}] : []),
      ...discountsOf(this.known?.coupons ?? []).map(({GlosaCupones: label, pesos}) => ({label, pesos})),
    ]
  }

  /**
   * The price for the user's present choice. While it is being requested, and after a failure, `price` belongs to an
   * earlier choice.
   */
  private get known() {
    return this.isPricing || this.hasPriceFailed ? undefined : this.price
  }

  /** `undefined` while the price is not known. */
  get total(): number | undefined {
    return this.takesCoupons ? this.known?.due : this.sale?.data_venta.total_pago
  }

  get admittedKinds(): PaymentType[] {
    return this.sale ? admittedKinds(this.sale) : []
  }

  async read() {
    this.step = {kind: 'reading'}
    // If the payment methods can't be refreshed, the known ones are offered.
    const responses = await this.latest(Promise.all([fetchQrSale(this.qrId), fetchPaymentMethods()]))
    if (!responses) return
    const [answer] = responses
    runInAction(() => {
      const {qrId: qr, isFromLink} = this
      const hasMethods = this.methods.length > 0
      if (hasNoPaymentMethod()) {
        logNoMethods(qr)
        logRead(qr, isFromLink, 'sin_medios_pago')
        return (this.step = {kind: 'noMethods'})
      }
      logRead(qr, isFromLink, 'ok')
      if ('error' in answer) {
        const {error} = answer
        logErrorView({qr, error, step: 'lectura', isFromLink})
        logReadError(qr, error)
        return (this.step = {kind: 'unreadable', error})
      }
      if (!hasMethods) return (this.step = {kind: 'unreadable', error: methodsUnknown})
      this.sale = answer.sale
      if (this.methods.some(({kind}) => this.admittedKinds.includes(kind))) return this.openCheckout()
      logNotAdmittedView(answer.sale, preferredPaymentMethod()!.kind)
      return (this.step = {kind: 'notAdmitted'})
    })
  }

  /** Opens the checkout with a method that was just added, otherwise with the chosen or preferred one. */
  openCheckout(added = this.chosen) {
    if (!this.sale) return
    this.picked = added
    this.step = {kind: 'checkout'}
    logCheckoutView(this.sale)
    void this.askPrice()
  }

  openAddMethod() {
    if (!this.sale) return
    this.step = {kind: 'addingMethod'}
    logAddMethodView(this.sale)
  }

  choose(method: PaymentMethod) {
    this.picked = method
    return this.askPrice()
  }

  /** Requests the price, which depends on the payment method and the coupon. */
  askPrice(): Promise<void> {
    return this.fetchPrice(true)
  }

  private async fetchPrice(isChosenAnew: boolean) {
    const {sale, chosen, coupon} = this
    if (!sale || !this.takesCoupons) return
    this.isPricing = true
    const answer = await this.latest(askSalePrice(toPrice(sale, coupon.code), chosen))
    if (!answer) return
    runInAction(() => {
      this.isPricing = false
      this.hasPriceFailed = answer.kind !== 'answer'
    })
    if (answer.kind !== 'answer') return tellFailure(answer)
    const price = answer.data
    runInAction(() => {
      // The response often has no coupon state: then the previous one still applies.
      this.price = {...price, couponState: price.couponState ?? this.price?.couponState}
      const {fidelidad_codigo_empresa: company} = sale.data_comercio
      const {tipo_origen: origin = ''} = sale.data_venta
      applyCouponToSale(coupon, price.coupons, company, origin, {
        showModal: false,
        isChosenAnew,
      })
    })
  }

  /**
   * Drops the pending request for the sale or its price, so that nothing follows on another page. If the browser's
   * forward button opens the page again, it reads the sale again, and the user can request the price anew.
   */
  leave() {
    const isPricing = this.step.kind === 'checkout' && this.isPricing
    if (this.step.kind !== 'reading' && !isPricing) return
    void this.latest(Promise.resolve())
    if (!isPricing) return
    this.isPricing = false
    this.hasPriceFailed = true
  }

  /** Pays the sale. The checkout stays open if the user cancels before the order is sent. */
  async pay() {
    const {sale, chosen, coupon, coupons} = this
    if (!sale || !canPay(this.admittedKinds, chosen)) return
    const {tipo_origen: origin = ''} = sale.data_venta
    if (this.takesCoupons && this.couponState === '1') {
      const company = sale.data_comercio.fidelidad_codigo_empresa
      const reminder = {coupons, state: coupon, company, origin, onChange: this.askPrice}
      if (!(await remindOfCoupons(reminder))) return
    }
    // The user may have chosen a coupon in the reminder, which changes the price. Only a known price can be paid.
    const {total} = this
    if (total === undefined) return
    // The merchant reserves the full price, and charges what is left after coupons.
    const page = pageInFront()
    const authorised = await authoriseMethod(chosen, sale.data_venta.total_pago)
    if (!authorised) return
    const order = {
      qr_id: sale.qr_id,
      cupones: coupon.code ? [coupon.code] : [],
      id_forma_pago: chosen.code,
      tipo_forma_pago: PaymentType[chosen.kind],
      ...(authorised.wallet && {data_billetera: authorised.wallet}),
    }
    this.step = {kind: 'starting'}
    logLoaderView(sale)
    const outcome = await payOnce(qrAdapter, {
      what: nameOfQrSale(sale.qr_id),
      id: sale.transaccion_id,
      order,
      total,
      words: paymentInWords(total, sale.data_comercio.nombre_comercio, coupon.words, withMethod(chosen)),
      price: () => this.confirmPrice(),
      page,
      onState: state => {
        if (state.kind === 'taken' || (state.kind === 'nothing' && !state.notFound)) this.noteStart()
      },
    })
    this.tell(sale, outcome)
  }

  /**
   * Returns the price right before the order, which names no total: the merchant would be paid whatever the sale costs by
   * then. If that has changed, shows the new sale, and nothing is paid.
   */
  private async confirmPrice(): Promise<number | undefined> {
    const {sale} = this
    const answer = await fetchQrSale(this.qrId, maxConfirmSeconds)
    // A refusal has a code: the merchant then refuses the order for the same reason, or it is paid already.
    if ('error' in answer && answer.error.code === undefined) {
      await tellFailure({kind: 'lost'})
      return undefined
    }
    const hasChanged = 'sale' in answer && !!sale && !costsTheSame(answer.sale, sale)
    if (hasChanged) runInAction(() => (this.sale = answer.sale))
    await this.fetchPrice(false)
    if (!hasChanged) return this.total
    if (!this.hasPriceFailed) tellTotalChanged()
    return undefined
  }

  /** Requests the payment's state, and pays nothing. */
  async askAgain() {
    const {sale} = this
    if (!sale) return
    this.step = {kind: 'processing'}
    this.tell(sale, await askAgain(qrAdapter, nameOfQrSale(sale.qr_id)))
  }

  private noteStart() {
    this.step = {kind: 'processing'}
  }

  private tell(sale: QrSale, outcome: OutcomeOfOne<undefined, QrPaymentError>) {
    // The payment may have used up a coupon, or the merchant refused the order because the coupon was used already.
    void refreshCampaigns()
    if (this.chosen?.kind === 'wallet') void refreshBalanceIfUnlocked()
    if (outcome.kind === 'notPaid') this.step = {kind: 'checkout'}
    else if (outcome.kind === 'running') this.step = {kind: 'unclear', message: outcome.message}
    else if (outcome.kind === 'paid') {
      logPaid(sale)
      this.step = {kind: 'approved'}
    } else {
      const {refusal: error} = outcome
      this.step = {kind: 'refused', error, wasStarted: this.step.kind === 'processing'}
    }
  }

  /** Logs the view of the page that shows the end. */
  logEndView(step: Step) {
    const {sale, qrId: qr, isFromLink} = this
    if (sale && step.kind === 'approved') logApprovedView(sale)
    if (sale && step.kind === 'refused') {
      logErrorView({qr, error: step.error, step: step.wasStarted ? 'pago' : 'inicio_pago', isFromLink}, sale)
    }
  }
}
