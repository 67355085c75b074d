import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {showAlert} from '@/design/dialogs'
import {pageInFront} from '@/design/pageHandle'
import {isKnownEnd, tellFailure} from '@/network/change'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {heldPaymentMethod, preferredPaymentMethod} from '@/session/payments/paymentSelection'
import {isForAttendant, attendantMethod, type PaymentMethod} from '@/session/payments/paymentMethods'
import type {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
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
import {fuelPayment, type Carried} from '../fuelPayment'
import type {FuelSale} from './fuelSales'

export const fuelCompany = 'ORVELCOMBUSTIBLE'

const limits = new Set(['66', '67', '68', '69', '77', '78', '79'])
const frauds = new Set(['80', '81', '82'])

/** A sale of the station on its way to being paid. */
export class FuelCheckout {
  readonly coupon = new CheckoutCouponState()
  /** What the sale costs this person, as last told. */
  price: SalePreauthorization | undefined = undefined
  /** It is being asked for: nobody can pay meanwhile. */
  isPricing = false
  /** Whether coupons may be used on it. */
  couponStatus: TransactionStatusCode = 'normal'
  /** The same of the load that this sale has taken the place of: its receipt speaks of that. */
  readonly earlierStatus: TransactionStatusCode
  tip: number
  paysAttendant = false
  /** Unless it is the attendant who gets the money. */
  chosen: PaymentMethod | undefined
  /** The least that stood on the button since the person has begun to pay: a coupon may have joined in. */
  agreed: number | undefined = undefined
  /** Where the sale comes from: another pump may have been scanned since, and left again. */
  readonly visit = fuelPayment().visit
  /** To pay it. */
  lastTry: SalePaymentStatus | undefined = undefined
  /** What the price belongs to. */
  private priced: {method?: PaymentMethod; coupon?: LoyaltyCoupon} = {}
  private readonly latest = latestOnly()

  constructor(
    readonly sale: FuelSale,
    {tip = 0, coupon, couponStatus = 'normal', chosen}: Carried = {},
  ) {
    this.tip = tip
    // Whoever comes back to a sale still pays it with what they had chosen.
    const before = fuelPayment().checkout
    this.chosen = chosen ?? (before?.sale.id === sale.id ? before?.chosen : undefined)
    this.earlierStatus = couponStatus
    // Who has nothing else pays in the way that is left.
    this.paysAttendant = this.takesAttendant && !userDataState.current.formasDePago.length
    if (coupon) this.coupon.toggle(coupon)
    makeAutoObservable<this, 'priced' | 'latest'>(
      this,
      {
        sale: false,
        coupon: false,
        visit: false,
        earlierStatus: false,
        lastTry: false,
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

  /** What the person pays; nothing as long as the price is not known. */
  get total(): number | undefined {
    if (this.paysAttendant) return this.sale.total
    return this.price && !this.isPricing ? this.price.due + this.tip + this.carbon : undefined
  }

  /** The line has failed before the price was known. */
  get isPriceMissing(): boolean {
    return !this.price && !this.isPricing
  }

  get usableCoupons(): LoyaltyCoupon[] {
    return this.paysAttendant ? [] : couponsForCompany(fuelCompany)
  }

  /** Of which the person is reminded before they pay without one. */
  get forgottenCoupons(): LoyaltyCoupon[] {
    const areBlocked = this.sale.kind === 'attended' && this.couponStatus !== 'normal'
    return areBlocked || this.coupon.selectedCoupon ? [] : this.usableCoupons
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

  /** How the total comes about. */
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

  /** Another phone may have taken the card away that would pay this. From now on a new favourite changes nothing. */
  async refreshMethods() {
    const before = this.method?.code
    await fetchPaymentMethods()
    runInAction(() => (this.chosen ??= preferredPaymentMethod()))
    if (this.method?.code !== before) await this.reprice()
  }

  /** Asks for the price anew after each choice. False when it is not known, of which the person has been told. */
  async reprice(): Promise<boolean> {
    const outcome = await this.askPrice()
    if (outcome === 'refused') await this.giveUp()
    return outcome === 'priced'
  }

  /** The same on the way to the payment: who is refused twice stays where they can choose something else. */
  async confirmPrice(): Promise<boolean> {
    const outcome = await this.askPrice({isChosenAnew: false})
    const isOver = outcome === 'priced' || outcome === 'unknown'
    return (isOver ? outcome : await this.askPrice({isChosenAnew: false})) === 'priced'
  }

  /** "overtaken" by the question for a later choice. */
  private async askPrice({isChosenAnew = true} = {}): Promise<'priced' | 'refused' | 'unknown' | 'overtaken'> {
    const {sale, paysAttendant, method, coupon} = this
    const page = pageInFront()
    this.isPricing = true
    // Nothing is taken off what the attendant gets; the loyalty programme hears of the sale all the same.
    const toPrice = {...sale.toPrice, Cupones: paysAttendant ? '' : coupon.code}
    const answer = await this.latest(askSalePrice(toPrice, method))
    if (!answer) return 'overtaken'
    runInAction(() => (this.isPricing = false))
    if (answer.kind !== 'answer') {
      if (this.price) this.goBack()
      // Whoever has left hears no more of it.
      if (!(await page.isBackInFront())) return 'unknown'
      const isUnreadable = answer.kind === 'lost' && answer.status === undefined
      await (isUnreadable ? tellNoPrice() : tellFailure(answer))
      // Nobody has to scan a pump again because the line was bad.
      return answer.kind === 'lost' || isKnownEnd(answer) ? 'unknown' : 'refused'
    }
    const price = answer.data
    runInAction(() => {
      this.price = price
      // The island has never closed its coupons.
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

  /** Where the price cannot be had, all that it depends on is as it was: the page says what is paid. */
  private goBack() {
    const {method, coupon} = this.priced
    // Whoever attends gets the same anyway.
    if (method && !this.paysAttendant) this.payWith(method)
    this.coupon.clearSelectedCoupon()
    if (coupon) this.coupon.toggle(coupon)
  }

  /** This person cannot pay this sale. */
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
