import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {showMessage} from '../../../design/dialogs'
import {userDataState} from '../../../session/appState'
import {returnHome} from '../../../session/home'
import {paymentSelection} from '../../../session/payments/paymentSelection'
import {isForAttendant, attendantMethod, type PaymentMethod} from '../../../session/payments/paymentMethods'
import type {TransactionStatusCode} from '../../../values/enumerations'
import {latestOnly} from '../../../values/latest'
import {applyCouponToSale, CheckoutCouponState, couponsForCompany, type LoyaltyCoupon} from '../../loyalty'
import {preauthoriseSale, type SalePreauthorization, type SummaryRow} from '../../payments'
import type {FuelSale} from './fuelSales'

export const fuelCompany = 'ORVELCOMBUSTIBLE'

const limits = new Set(['66', '67', '68', '69', '79'])
const frauds = new Set(['81', '82'])

/** A sale of the station on its way to being paid. */
export class FuelCheckout {
  readonly coupon = new CheckoutCouponState()
  /** What the sale costs this person, as last told. */
  price: SalePreauthorization | undefined = undefined
  /** The line has failed before the price was known. */
  isPriceMissing = false
  /** Whether coupons may be used on it. */
  couponStatus: TransactionStatusCode = 'normal'
  tip: number
  paysAttendant = false
  private readonly latest = latestOnly()

  constructor(
    readonly sale: FuelSale,
    {tip = 0, coupon}: {tip?: number; coupon?: LoyaltyCoupon} = {},
  ) {
    this.tip = tip
    // Who has nothing else pays in the way that is left.
    this.paysAttendant = this.takesAttendant && !userDataState.current.formasDePago.length
    if (coupon) this.coupon.toggle(coupon)
    makeAutoObservable<this, 'latest'>(
      this,
      {sale: false, coupon: false, price: observableRef, latest: false},
      {autoBind: true},
    )
  }

  get takesAttendant(): boolean {
    return this.sale.road === 'attended' && userDataState.current.pagoAtendedor
  }

  get method(): PaymentMethod | undefined {
    return this.paysAttendant ? attendantMethod : paymentSelection().method
  }

  get carbon() {
    return this.paysAttendant ? 0 : this.sale.carbon.pesos
  }

  /** What the person pays; nothing as long as the price is not known. */
  get total(): number | undefined {
    if (this.paysAttendant) return this.sale.total
    return this.price && this.price.due + this.tip + this.carbon
  }

  get usableCoupons(): LoyaltyCoupon[] {
    return this.couponStatus === 'normal' && !this.paysAttendant ? couponsForCompany(fuelCompany) : []
  }

  setTip(tip: number) {
    this.tip = tip
  }

  choose(method: PaymentMethod) {
    this.paysAttendant = isForAttendant(method)
    if (!this.paysAttendant) paymentSelection().choose(method)
    return this.reprice()
  }

  /** How the total comes about. */
  get summary(): SummaryRow[] {
    const {sale, price, tip, carbon, total, paysAttendant} = this
    const rows: SummaryRow[] = [{label: 'Subtotal', pesos: sale.total}]
    if (!paysAttendant) {
      for (const {DescripcionCupon, GlosaCupones, ValorCupon} of price?.coupons ?? []) {
        const label = sale.road === 'attended' ? DescripcionCupon : GlosaCupones
        rows.push({label, pesos: ValorCupon, kind: 'discount', ...(sale.road === 'selfService' && {sign: ''})})
      }
      if (tip) rows.push({label: 'Propina', pesos: tip, sign: '+'})
      if (carbon) rows.push({label: 'Compensación Huella de carbono', pesos: carbon, sign: '+'})
    }
    if (total !== undefined) rows.push({label: 'Total', pesos: total, kind: 'total'})
    return rows
  }

  /** Asks for the price anew after each choice. False when it is not known, of which the person has been told. */
  async reprice(): Promise<boolean> {
    if (this.paysAttendant) return true
    const {toPrice, origin} = this.sale
    let hasVerdict = true
    const question = preauthoriseSale({...toPrice, Cupones: this.coupon.code}, this.method, {
      onNoVerdict: () => (hasVerdict = false),
    })
    const answer = await this.latest(question.then(price => ({price})))
    // A later choice has its own question under way.
    if (!answer) return false
    const {price} = answer
    runInAction(() => (this.isPriceMissing = !price && !this.price))
    if (!price) {
      // Nobody has to scan a pump again because the line was bad.
      if (hasVerdict) await this.giveUp()
      return false
    }
    runInAction(() => {
      this.price = price
      if (limits.has(price.couponState ?? '')) this.couponStatus = 'limit'
      else if (frauds.has(price.couponState ?? '')) this.couponStatus = 'fraud'
    })
    applyCouponToSale(this.coupon, price.coupons, fuelCompany, origin)
    return true
  }

  /** This person cannot pay this sale. */
  private async giveUp() {
    if (this.sale.road === 'attended') return this.price ? undefined : returnHome()
    await showMessage({
      title: 'Ocurrió un error!',
      message: 'Esta transacción no pudo ser autorizada',
      primaryLabel: 'Entendido',
      onPrimary: () => returnHome(),
    })
  }
}
