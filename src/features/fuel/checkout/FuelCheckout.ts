import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {showAlert} from '@/design/dialogs'
import {pageInFront} from '@/design/pageHandle'
import {isSignedOutOrCancelled, tellFailure} from '@/network/change'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {heldPaymentMethod, preferredPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {isForAttendant, attendantMethod, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import {perUser} from '@/session/perUser'
import type {TransactionStatusCode} from '@/values/enumerations'
import {latestOnly} from '@/values/latest'
import {
  applyCouponToSale,
  CheckoutCouponState,
  couponsForCompany,
  discountsOf,
  type LoyaltyCoupon,
} from '@/features/loyalty'
import {askSalePrice, type SalePreauthorization, type SummaryRow} from '@/features/payments'
import type {PumpVisit} from '../pump/PumpVisit'
import {fuelCompany, type FuelSale} from './fuelSales'

const limits = new Set(['66', '67', '68', '69', '77', '78', '79'])
const frauds = new Set(['80', '81', '82'])

/** How a checkout begins. An island sale takes the user's choices over from the refuelling that it replaces. */
type Beginning = {
  /** The visit that led to this sale. */
  visit?: PumpVisit
  tip?: number
  coupon?: LoyaltyCoupon
  couponStatus?: TransactionStatusCode
  chosen?: PaymentMethod
}

/** The last checkout of each sale. A sale that is opened again keeps its payment method. */
const checkouts = perUser(() => new Map<string, FuelCheckout>())

/** The checkout of one sale: its price, and everything that the user chooses. */
export class FuelCheckout {
  readonly coupon = new CheckoutCouponState()
  /** Latest price for this user, coupon and payment method. */
  price: SalePreauthorization | undefined = undefined
  /** The price is being requested, and the user can't pay meanwhile. */
  isPricing = false
  /** Whether coupons can be used on this sale. */
  couponStatus: TransactionStatusCode = 'normal'
  /** The coupon status of the refuelling that this sale has replaced, which the receipt mentions. */
  readonly earlierStatus: TransactionStatusCode
  tip: number
  paysAttendant = false
  /** The chosen method, or the one that the page proposed when it opened. `paysAttendant` outweighs it. */
  chosen: PaymentMethod | undefined
  /** The lowest total that the button has shown since the user began to pay. A coupon may lower it meanwhile. */
  agreed: number | undefined = undefined
  readonly visit: PumpVisit | undefined
  /** The last payment of this sale. */
  payment: SalePaymentStatus | undefined = undefined
  /** Time before which the user can't have paid. */
  begunAt = 0
  /** Method and coupon for which `price` was requested. */
  private priced: {method?: PaymentMethod; coupon?: LoyaltyCoupon} = {}
  private readonly latest = latestOnly()

  constructor(
    readonly sale: FuelSale,
    {visit, tip = 0, coupon, couponStatus = 'normal', chosen}: Beginning = {},
  ) {
    this.visit = visit
    this.tip = tip
    this.chosen = chosen ?? checkouts().get(sale.id)?.chosen ?? preferredPaymentMethod()
    checkouts().set(sale.id, this)
    this.earlierStatus = couponStatus
    // A user without enrolled payment methods can only pay the attendant.
    this.paysAttendant = this.takesAttendant && !userDataState.current.formasDePago.length
    if (coupon) this.coupon.toggle(coupon)
    makeAutoObservable<this, 'priced' | 'latest'>(
      this,
      {
        sale: false,
        coupon: false,
        visit: false,
        earlierStatus: false,
        payment: observableRef,
        begunAt: false,
        price: observableRef,
        priced: false,
        latest: false,
      },
      {autoBind: true},
    )
  }

  get takesAttendant(): boolean {
    return this.sale.kind === 'attended' && !!userDataState.current.pagoAtendedor
  }

  get method(): PaymentMethod | undefined {
    return this.paysAttendant ? attendantMethod : heldPaymentMethod(this.chosen)
  }

  get carbon() {
    return this.paysAttendant ? 0 : this.sale.carbon.pesos
  }

  /** Pesos on the button; `undefined` while the price is unknown. */
  get total(): number | undefined {
    if (this.paysAttendant) return this.sale.total
    return this.price && !this.isPricing ? this.price.due + this.tip + this.carbon : undefined
  }

  /** The request for the first price has failed. */
  get isPriceMissing(): boolean {
    return !this.price && !this.isPricing
  }

  get usableCoupons(): LoyaltyCoupon[] {
    return this.paysAttendant ? [] : couponsForCompany(fuelCompany)
  }

  /** Coupons of which the user is reminded before paying without one. */
  get forgottenCoupons(): LoyaltyCoupon[] {
    const areBlocked = this.sale.kind === 'attended' && this.couponStatus !== 'normal'
    return areBlocked || this.coupon.selectedCoupon ? [] : this.usableCoupons
  }

  /** Returns the choices for the island sale that replaces this refuelling. */
  get choices(): Beginning {
    const {visit, tip, coupon, couponStatus, chosen} = this
    return {visit, tip, coupon: coupon.selectedCoupon, couponStatus, chosen}
  }

  beginPayment(payment: SalePaymentStatus) {
    const last = this.payment?.status
    // A sale is paid only once, so the new payment may end with the result of the last one.
    if (last !== 'ok' && last !== 'unknown') this.begunAt = Date.now()
    this.payment = payment
  }

  setTip(tip: number) {
    this.tip = tip
  }

  beginAgreement() {
    this.agreed = this.total
  }

  agree() {
    const {agreed, total} = this
    this.agreed = agreed !== undefined && total !== undefined ? Math.min(agreed, total) : total
  }

  choose(method: PaymentMethod) {
    this.payWith(method)
    return this.reprice()
  }

  private payWith(method: PaymentMethod) {
    this.paysAttendant = isForAttendant(method)
    if (!this.paysAttendant) this.chosen = method
  }

  get summary(): SummaryRow[] {
    const {sale, price, tip, carbon, total, paysAttendant, isPricing, isPriceMissing} = this
    const rows: SummaryRow[] = [{label: 'Subtotal', pesos: sale.total}]
    if (!paysAttendant) {
      for (const {DescripcionCupon, GlosaCupones, pesos} of discountsOf((!isPricing && price?.coupons) || [])) {
        const label = sale.kind === 'attended' ? DescripcionCupon : GlosaCupones
        rows.push({label, pesos, kind: 'discount', ...(sale.kind === 'selfService' && {sign: ''})})
      }
      if (tip) rows.push({label: 'Propina', pesos: tip, sign: '+'})
      if (carbon) {
        const sign = sale.kind === 'attended' ? '+' : ''
        rows.push({label: 'Compensación Huella de carbono', pesos: carbon, sign})
      }
    }
    if (paysAttendant || !isPriceMissing) rows.push({label: 'Total', pesos: total, kind: 'total'})
    return rows
  }

  /** Refreshes the payment methods, which may have changed on another phone. Proposes one only if there was none. */
  async refreshMethods() {
    await fetchPaymentMethods()
    if (this.chosen) return
    runInAction(() => (this.chosen = preferredPaymentMethod()))
    if (this.chosen && !this.paysAttendant) await this.reprice()
  }

  /** Requests the price after each choice. Returns `false` when it stays unknown, after telling the user. */
  async reprice(): Promise<boolean> {
    const outcome = await this.askPrice()
    if (outcome === 'refused') await this.giveUp()
    return outcome === 'priced'
  }

  /** Requests the price once more right before the payment. After two refusals the user stays on the checkout. */
  async confirmPrice(): Promise<boolean> {
    const outcome = await this.askPrice({isChosenAnew: false})
    const isOver = outcome === 'priced' || outcome === 'unknown'
    return (isOver ? outcome : await this.askPrice({isChosenAnew: false})) === 'priced'
  }

  /** Returns "overtaken" when a later choice has requested another price. */
  private async askPrice({isChosenAnew = true} = {}): Promise<'priced' | 'refused' | 'unknown' | 'overtaken'> {
    const {sale, paysAttendant, method, coupon} = this
    const page = pageInFront()
    this.isPricing = true
    // Payments to the attendant take no coupons, but are reported to the loyalty programme, too.
    const toPrice = {...sale.toPrice, Cupones: paysAttendant ? '' : coupon.code}
    const answer = await this.latest(askSalePrice(toPrice, method))
    if (!answer) return 'overtaken'
    runInAction(() => (this.isPricing = false))
    if (answer.kind !== 'answer') {
      if (this.price) this.goBack()
      // A user who has left the page needs no message.
      if (!(await page.isBackInFront())) return 'unknown'
      const isUnreadable = answer.kind === 'lost' && answer.status === undefined
      await (isUnreadable ? tellNoPrice() : tellFailure(answer))
      // After a lost response the sale stays open, so that the user does not have to scan the pump again.
      return answer.kind === 'lost' || isSignedOutOrCancelled(answer) ? 'unknown' : 'refused'
    }
    const price = answer.data
    runInAction(() => {
      this.price = price
      // Island sales always allow coupons.
      if (sale.kind === 'island') return
      if (limits.has(price.couponState ?? '')) this.couponStatus = 'limit'
      else if (frauds.has(price.couponState ?? '')) this.couponStatus = 'fraud'
    })
    if (!paysAttendant) {
      const {coupons, couponState} = price
      applyCouponToSale(coupon, coupons, fuelCompany, sale.origin, {couponState, isChosenAnew})
    }
    this.priced = {method, coupon: coupon.selectedCoupon}
    return 'priced'
  }

  /** Restores the choices of the last known price, so that the page shows what is paid. */
  private goBack() {
    const {method, coupon} = this.priced
    // A user who pays the attendant keeps that choice: it does not change the price.
    if (method && !this.paysAttendant) this.payWith(method)
    this.coupon.clearSelectedCoupon()
    if (coupon) this.coupon.toggle(coupon)
  }

  /** Handles a refusal of the price: this user can't pay this sale. */
  private async giveUp() {
    if (this.sale.kind === 'attended') return this.price ? undefined : leaveService()
    await tellNoPrice(leaveService)
  }
}

const tellNoPrice = (onPrimary?: () => unknown) =>
  showAlert({
    kind: 'error',
    title: 'Ocurrió un error!',
    message: 'Esta transacción no pudo ser autorizada',
    primaryLabel: 'Entendido',
    onPrimary,
  })
