import {showCouponNotApplicableModal} from '@/design/purchases/showCouponNotApplicableModal'
import {OrvelToastController} from '@/design/toast'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {looseList as list, or, looseRecord as record, text, whole, words, type Read} from '@/values/records'
import type {CheckoutCouponState, OfferedCoupon} from './CheckoutCouponState'
import {couponLimits, couponLimitText} from './couponLimits'

const saleCoupon = record({ValorCupon: or(whole, 0), cuponId: text, DescripcionCupon: words, GlosaCupones: words})

/** A coupon that a sale accepts, with what it takes off. */
export type SaleCoupon = Read<typeof saleCoupon>

/** Reads `CUPONES` of a sale's pre-authorisation. */
export const readSaleCoupons = list(saleCoupon)

/**
 * Gives up the chosen coupon when the sale did not accept it, and tells the person. One that still counts right before the
 * payment was reported when it was chosen.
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
  const tell = (event: string, ids: string[]) =>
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
  // It may have been used on another phone: then it is not offered again.
  void refreshCampaigns()
  const limit = couponLimits[couponState]
  if (showModal) void showCouponNotApplicableModal(limit && couponLimitText(limit))
  else OrvelToastController.show('Tu cupón no aplica a esta compra.', 'error')
  tell('cupon_aplicado_nok', [chosen.cuponId])
  state.clearSelectedCoupon()
}
