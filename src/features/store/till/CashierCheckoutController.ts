import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {preferredPaymentMethod} from '../../../session/paymentSelection'
import {isForAttendant} from '../../../session/paySale'
import {perUser} from '../../../session/perUser'
import type {SalePaymentStatus} from '../../../session/SalePaymentStatus'
import type {PaymentForm} from '../../../session/userData'
import {latestOnly} from '../../../values/latest'
import {applyCouponToSale, CheckoutCouponState, couponsForCompany, type LoyaltyCoupon} from '../../loyalty'
import {preauthoriseSale, type SalePreauthorization, type SummaryRow} from '../../payments'
import {saleOf, type CashierPaymentMessage} from './cashierMessage'
import {logCouponBlock, logMethod} from './tillEvents'

/** A till's closed sale on its way to being paid. */
export class CashierCheckoutController {
  readonly coupon = new CheckoutCouponState()
  method: PaymentForm | undefined = preferredPaymentMethod()
  /** What the sale costs this person, as last told. */
  price: SalePreauthorization | undefined = undefined
  payment: SalePaymentStatus | undefined = undefined
  /** What the price belongs to. */
  private priced: {method?: PaymentForm; coupon?: LoyaltyCoupon} = {}
  private readonly latest = latestOnly()

  constructor(readonly message: CashierPaymentMessage) {
    makeAutoObservable<this, 'priced' | 'latest'>(
      this,
      {
        message: false,
        coupon: false,
        method: observableRef,
        price: observableRef,
        payment: observableRef,
        priced: false,
        latest: false,
      },
      {autoBind: true},
    )
  }

  /** "1" lets coupons be used. */
  get couponState(): string {
    return this.price?.couponState ?? '1'
  }

  get coupons(): LoyaltyCoupon[] {
    return couponsForCompany(this.message.codigoEmpresa).filter(
      ({tipoOrigen_validacion: origins}) => origins.length !== 1 || origins[0] !== 'SCANGO',
    )
  }

  get summary(): SummaryRow[] {
    const {total = this.message.totalAPagar, due = 0, coupons = []} = this.price ?? {}
    const discounts = coupons.map(({GlosaCupones, ValorCupon}) => ({
      label: GlosaCupones,
      pesos: ValorCupon,
      kind: 'discount' as const,
    }))
    return [
      {label: 'Subtotal', pesos: total},
      ...(discounts.length ? discounts : [{label: 'Descuento cupón', pesos: 0}]),
      {label: 'Total', pesos: due, kind: 'total'},
    ]
  }

  /** The same price counts for whoever pays at the till. */
  async choose(method: PaymentForm) {
    this.setMethod(method)
    logMethod(method)
    if (!isForAttendant(method)) await this.reprice()
  }

  setMethod(method: PaymentForm) {
    this.method = method
    if (isForAttendant(method)) this.priced.method = method
  }

  /** Where the price cannot be had, coupon and way to pay go back to those that have one. */
  async reprice({isSilent = false} = {}): Promise<boolean> {
    const {method, coupon, message} = this
    const sale = {...saleOf(message), Cupones: coupon.code}
    const question = preauthoriseSale(sale, method && !isForAttendant(method) ? method : undefined, {isSilent})
    const answer = await this.latest(question.then(price => ({price})))
    if (!answer) return false
    return runInAction(() => {
      if (answer.price) this.takePrice(answer.price)
      else this.goBack()
      return !!answer.price
    })
  }

  private takePrice(price: SalePreauthorization) {
    const {coupon, message, method} = this
    this.price = price
    if (this.couponState === '1') {
      applyCouponToSale(coupon, price.coupons, message.codigoEmpresa, message.tipoOrigen)
    } else {
      coupon.clearSelectedCoupon()
      logCouponBlock(this.couponState)
    }
    this.priced = {method, coupon: coupon.selectedCoupon}
  }

  private goBack() {
    this.method = this.priced.method ?? this.method
    this.coupon.clearSelectedCoupon()
    if (this.priced.coupon) this.coupon.toggle(this.priced.coupon)
  }

  beginPayment(payment: SalePaymentStatus) {
    this.payment = payment
  }
}

class Till {
  checkout: CashierCheckoutController | undefined = undefined

  constructor() {
    makeAutoObservable(this, {checkout: observableRef}, {autoBind: true})
  }

  openCheckout(checkout: CashierCheckoutController) {
    this.checkout = checkout
  }
}

/** The sale that the person is paying at a till. */
export const till = perUser(() => new Till())
