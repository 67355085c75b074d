import {makeAutoObservable} from 'mobx'
import type {Coupon} from '@/session/userData'
import type {AnyText} from '@/values/records'

/** A coupon as a checkout offers it; some sellers tell themselves which ones they take. */
export type OfferedCoupon = Pick<Coupon, 'cuponId' | 'TituloCupon' | 'CodigoQrCupon' | 'FechaExpiracion'> & {
  DescripcionCupon: AnyText
  CodigoImagen: AnyText
  /** Where the seller writes the day in its own way. */
  expiry?: string
}

/** The coupon that somebody has chosen for one purchase; each checkout makes its own. */
export class CheckoutCouponState<Offered extends OfferedCoupon = Coupon> {
  selectedCoupon: Offered | undefined = undefined
  /** Whether it was chosen when the checkout reminded of the coupons. */
  fromReminderModal = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** What a sale's pre-authorisation and its payment send; empty without a coupon. */
  get code(): string {
    return this.selectedCoupon?.CodigoQrCupon ?? ''
  }

  /** As a payment names it to the person. */
  get words(): string {
    return this.selectedCoupon ? `cupón ${this.selectedCoupon.TituloCupon}` : ''
  }

  isSelected(coupon: OfferedCoupon): boolean {
    return this.selectedCoupon?.cuponId === coupon.cuponId
  }

  /** Chooses a coupon, or gives up the one that is chosen already. */
  toggle(coupon: Offered, {fromReminderModal = false} = {}) {
    this.selectedCoupon = this.isSelected(coupon) ? undefined : coupon
    this.fromReminderModal = fromReminderModal
  }

  clearSelectedCoupon() {
    this.selectedCoupon = undefined
  }
}
