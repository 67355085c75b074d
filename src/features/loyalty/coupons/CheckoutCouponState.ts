import {makeAutoObservable} from 'mobx'
import type {Coupon} from '../../../session/userData'

/** The coupon that somebody has chosen for one purchase; each checkout makes its own. */
export class CheckoutCouponState {
  selectedCoupon: Coupon | undefined = undefined
  /** Whether it was chosen when the checkout reminded of the coupons. */
  fromReminderModal = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** What a sale's pre-authorisation and its payment send; empty without a coupon. */
  get code(): string {
    return this.selectedCoupon?.CodigoQrCupon ?? ''
  }

  isSelected(coupon: Coupon): boolean {
    return this.selectedCoupon?.cuponId === coupon.cuponId
  }

  /** Chooses a coupon, or gives up the one that is chosen already. */
  toggle(coupon: Coupon, {fromReminderModal = false} = {}) {
    this.selectedCoupon = this.isSelected(coupon) ? undefined : coupon
    this.fromReminderModal = fromReminderModal
  }

  clearSelectedCoupon() {
    this.selectedCoupon = undefined
  }
}
