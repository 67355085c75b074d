import {makeAutoObservable} from 'mobx'
import type {Coupon} from '@/session/userData'
import type {AnyText} from '@/values/records'

/** A coupon in a checkout. It comes from the user's record, or from a seller who lists the coupons that they accept. */
export type OfferedCoupon = Pick<Coupon, 'cuponId' | 'TituloCupon' | 'CodigoQrCupon' | 'FechaExpiracion'> & {
  DescripcionCupon: AnyText
  CodigoImagen: AnyText
  /** The expiry date as text, for sellers with another date format. */
  expiry?: string
}

/** The coupon that is chosen for one purchase. Each checkout has its own state. */
export class CheckoutCouponState<Offered extends OfferedCoupon = Coupon> {
  selectedCoupon: Offered | undefined = undefined
  /** The coupon was chosen in the reminder before the payment. */
  fromReminderModal = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** The code that pre-authorisations and payments send; empty without a coupon. */
  get code(): string {
    return this.selectedCoupon?.CodigoQrCupon ?? ''
  }

  /** The coupon's part in the description of a payment. */
  get words(): string {
    return this.selectedCoupon ? `cupón ${this.selectedCoupon.TituloCupon}` : ''
  }

  isSelected(coupon: OfferedCoupon): boolean {
    return this.selectedCoupon?.cuponId === coupon.cuponId
  }

  /** Chooses a coupon, or clears the choice when this coupon is chosen already. */
  toggle(coupon: Offered, {fromReminderModal = false} = {}) {
    this.selectedCoupon = this.isSelected(coupon) ? undefined : coupon
    this.fromReminderModal = fromReminderModal
  }

  clearSelectedCoupon() {
    this.selectedCoupon = undefined
  }
}
