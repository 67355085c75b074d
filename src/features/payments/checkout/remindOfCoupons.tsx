import {askAboutCoupons} from '@/design/purchases/askAboutCoupons'
import {showWaiting} from '@/design/waiting'
import type {CheckoutCouponState, OfferedCoupon} from '@/features/loyalty'
import {CouponChoice} from './CouponSection'

type Purchase = {
  coupons: OfferedCoupon[]
  state: CheckoutCouponState<OfferedCoupon>
  /** "TINDRA", "ORVELCOMBUSTIBLE", … */
  company: string
  origin: string
  /** Runs after each choice: the sale has another price now. */
  onChange: (tapped: OfferedCoupon) => unknown
}

/** Before a payment without a coupon, where there are some. False when the person goes back to the checkout. */
export async function remindOfCoupons({coupons, state, company, origin, onChange}: Purchase): Promise<boolean> {
  if (!coupons.length || state.selectedCoupon) return true
  return askAboutCoupons({
    isChosen: () => !!state.selectedCoupon,
    sale: {tipo_origen: origin, id_empresa: company},
    drawCoupons: redraw => (
      <CouponChoice
        coupons={coupons}
        state={state}
        fromReminderModal
        onChange={async tapped => {
          redraw()
          // They are on their way to the payment: its price comes first.
          const stopWaiting = showWaiting()
          await Promise.resolve(onChange(tapped)).finally(stopWaiting)
          // The sale may not accept the coupon: then there is none to be used.
          redraw()
        }}
      />
    ),
  })
}
