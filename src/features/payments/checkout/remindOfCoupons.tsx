import {askAboutCoupons} from '@/design/purchases/askAboutCoupons'
import {showWaiting} from '@/design/waiting'
import type {CheckoutCouponState, OfferedCoupon} from '@/features/loyalty'
import {CouponChoice} from './CouponSection'

type Purchase = {
  coupons: OfferedCoupon[]
  state: CheckoutCouponState<OfferedCoupon>
  /** For example "TINDRA" or "ORVELCOMBUSTIBLE". */
  company: string
  origin: string
  /** Called after each choice, which changes the price. */
  onChange: (tapped: OfferedCoupon) => unknown
}

/** Reminds users of their coupons before they pay without one. Returns `false` when they go back to the checkout. */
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
          // The user continues to the payment from here, so the new price has to be known first.
          const stopWaiting = showWaiting()
          await Promise.resolve(onChange(tapped)).finally(stopWaiting)
          // Renders again, because the sale may have refused the coupon.
          redraw()
        }}
      />
    ),
  })
}
