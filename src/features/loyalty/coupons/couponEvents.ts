/*
 * Builds the analytics loggers of two coupon buttons: the outer call fixes the component and
 * button names, and the returned function takes the event and the coupon whose id and description
 * are sent along.
 */
import {firebaseGenericTag} from '@/platform/analytics'
import type {Coupon} from '@/session/userData'

const buttonEvent =
  (component: string, button: string) =>
  (event: 'boton_ver' | 'boton_clic', {cuponId, DescripcionCupon}: Coupon) =>
    firebaseGenericTag(event, {
      funnel_nombre: 'gen',
      componenteUi_nombre: `gen_promocionesYCampanas_${component}`,
      boton_cta: button,
      cupon_id: cuponId,
      cupon_descripcion: DescripcionCupon,
    })

export const logRedeemCouponCtaEvent = buttonEvent('cRaIrCanjearCuponHome', 'cRaIrCanjearCupon')
export const logHowToRedeemCouponCtaEvent = buttonEvent('cRaComoCanjearCupon', 'cRaComoCanjearCupon')
