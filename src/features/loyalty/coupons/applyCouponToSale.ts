import {showCouponNotApplicableModal} from '@/design/purchases/showCouponNotApplicableModal'
import {OrvelToastController} from '@/design/toast'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {optional, record, strictList, text, textOrEmpty, whole, type Read} from '@/values/records'
import type {CheckoutCouponState, OfferedCoupon} from './CheckoutCouponState'
import {couponLimits, couponLimitText} from './couponLimits'

const saleCoupon = record({
  /** Pesos that the coupon takes off the price. */
  ValorCupon: optional(whole),
  cuponId: optional(text),
  DescripcionCupon: textOrEmpty,
  GlosaCupones: textOrEmpty,
})

/** A coupon that a sale accepts. */
export type SaleCoupon = Read<typeof saleCoupon>

/** Reads `CUPONES` of a sale's pre-authorisation. All of them: their values are subtracted from the price. */
export const readSaleCoupons = strictList(saleCoupon)

/** Returns the coupons whose value is known, for the lines of a summary. */
export const discountsOf = (coupons: SaleCoupon[]) =>
  coupons.flatMap(({ValorCupon: pesos, ...coupon}) => (pesos === undefined ? [] : {...coupon, pesos}))

/**
 * Clears the chosen coupon and tells the user when the sale did not accept it. `isChosenAnew` is `false` right before
 * the payment, so that an accepted coupon is not reported to analytics twice.
 */
export function applyCouponToSale(
  state: CheckoutCouponState<OfferedCoupon>,
  accepted: SaleCoupon[],
  company: string,
  origin: string,
  {showModal = true, tellsReminder = true, couponState = '1', isChosenAnew = true} = {},
): void {
  const chosen = state.selectedCoupon
  if (!chosen) return
  const applied = accepted.filter(({cuponId}) => cuponId === chosen.cuponId)
  log.debug('Cupon aplica a la venta: ', applied)
  const tell = (event: string, ids: (string | undefined)[]) =>
    firebaseGenericTag(event, {
      id_cupon: ids.join(','),
      cupon_modal: tellsReminder && state.fromReminderModal ? 'si' : 'no',
      tipo_origen: origin,
      id_empresa: company,
      id_equipo: getDeviceId(),
    })
  if (applied.length) {
    const ids = applied.map(({cuponId}) => cuponId)
    return isChosenAnew ? tell('cupon_aplicado_ok', ids) : undefined
  }
  // The coupon may have been used on another phone: the new list no longer offers it.
  void refreshCampaigns()
  const limit = couponLimits[couponState]
  if (showModal) void showCouponNotApplicableModal(limit && couponLimitText(limit))
  else OrvelToastController.show('Tu cupón no aplica a esta compra.', 'error')
  tell('cupon_aplicado_nok', [chosen.cuponId])
  state.clearSelectedCoupon()
}
