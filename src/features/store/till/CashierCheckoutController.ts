import {makeAutoObservable, observableRef} from 'mobx'
import type {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import {isForAttendant, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {applyCouponToSale, couponsForCompany, discountsOf, type LoyaltyCoupon} from '@/features/loyalty'
import type {SalePreauthorization, SummaryRow} from '@/features/payments'
import {PricedSale} from '../saleTotal/PricedSale'
import {saleOf, type CashierPaymentMessage} from './cashierMessage'
import {logCouponBlock, logMethod} from './tillEvents'

/** The checkout of a sale that a till has closed. */
export class CashierCheckoutController {
  readonly sale: PricedSale
  payment: SalePaymentStatus | undefined = undefined

  constructor(readonly message: CashierPaymentMessage) {
    this.sale = new PricedSale(
      () => saleOf(message),
      (price, isChosenAnew) => this.judgeCoupon(price, isChosenAnew),
    )
    makeAutoObservable(this, {message: false, sale: false, payment: observableRef}, {autoBind: true})
  }

  /** Coupons can only be used when this is "1". */
  get couponState(): string {
    return this.sale.price?.couponState ?? '1'
  }

  get coupons(): LoyaltyCoupon[] {
    return couponsForCompany(this.message.codigoEmpresa).filter(
      ({tipoOrigen_validacion: origins}) => origins.length !== 1 || origins[0] !== 'SCANGO',
    )
  }

  get summary(): SummaryRow[] {
    const {price, due, applied} = this.sale
    const discounts = discountsOf(applied).map(({DescripcionCupon: label, pesos}) => ({
      label,
      pesos,
      kind: 'discount' as const,
    }))
    return [
      {label: 'Subtotal', pesos: price?.total ?? this.message.totalAPagar},
      ...(applied.length ? discounts : [{label: 'Descuento cupón', pesos: 0}]),
      {label: 'Total', pesos: due, kind: 'total'},
    ]
  }

  choose(method: PaymentMethod) {
    logMethod(method)
    return this.payWith(method)
  }

  async payWith(method: PaymentMethod) {
    this.sale.setMethod(method)
    if (!isForAttendant(method)) await this.sale.ask()
  }

  private judgeCoupon({coupons, couponState = '1'}: SalePreauthorization, isChosenAnew: boolean) {
    const {message, sale} = this
    const {codigoEmpresa, tipoOrigen} = message
    if (couponState === '1') {
      const options = {tellsReminder: false, isChosenAnew}
      return applyCouponToSale(sale.coupon, coupons, codigoEmpresa, tipoOrigen, options)
    }
    sale.coupon.clearSelectedCoupon()
    if (isChosenAnew) logCouponBlock(couponState)
  }

  beginPayment(payment: SalePaymentStatus) {
    this.payment = payment
  }
}
