/*
 * Re-exports the coupon, activity and roulette code of the loyalty feature under one path, and
 * adds a prompt to join the programme whose code is imported dynamically.
 */
import {fetchPages} from '@/design/fetchPages'
import {isOutsideBrio} from './membership'

export type {Coupon as LoyaltyCoupon} from '@/session/userData'
export {ActivitySection} from './activity/ActivitySection'
export {applyCouponToSale, discountsOf, readSaleCoupons, type SaleCoupon} from './coupons/applyCouponToSale'
export {CheckoutCouponState, type OfferedCoupon} from './coupons/CheckoutCouponState'
export {couponLimits, couponLimitText} from './coupons/couponLimits'
export {couponExpiryShortLabel, couponsForCompany, formatCouponExpiry} from './coupons/usableCoupons'
export {continueWithRoulette, startRoulettePreload} from './roulette/roulette'

/** Asks users outside Brio to join it, before a page that is for members only. */
export async function openLoyaltyOnboardingForNonMembers(): Promise<void> {
  // Codes 0, 1 and 2 go on to the prompt. An unknown code does not count as outside, so such a
  // user is not asked.
  if (!isOutsideBrio()) return
  const pages = await fetchPages(() => import('./programme/onboarding/askToJoinBrio'))
  // Without loaded pages the function ends quietly and the caller goes on.
  await pages?.askToJoinBrio()
}
