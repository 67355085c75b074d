/*
 * Sends the analytics events for the redemption controls and for the page with the instructions.
 */
import {firebaseGenericTag} from '@/platform/analytics'
import type {Promotion} from '@/session/userData'

/**
 * The first call fixes the names and the second supplies the event and the promotion, so views and
 * clicks of one button carry the same fields.
 */
const buttonEvent =
  (component: string, button: string) =>
  (event: 'boton_ver' | 'boton_clic', {codigoPromocion, DescripcionPromocion}: Promotion) =>
    firebaseGenericTag(event, {
      funnel_nombre: 'gen',
      componenteUi_nombre: `gen_promocionesYCampanas_${component}`,
      boton_cta: button,
      promocion_id: codigoPromocion,
      promocion_descripcion: DescripcionPromocion,
    })

/**
 * Here the component's name ends in `Home` and the button's does not; the two go into separate
 * fields.
 */
export const logWantItButton = buttonEvent('cRaLoQuieroPromocionHome', 'cRaLoQuieroPromocion')
export const logHowToButton = buttonEvent('cRaComoCanjearPromocion', 'cRaComoCanjearPromocion')

/** Reports that the instructions for a coupon or a promotion were opened. */
export const logHowToView = (campaignId: string) =>
  firebaseGenericTag('screen_view', {
    screen_class: 'tieTxCan_comoCanjearCampana',
    screen_name: 'Tienda Transaccion Canje Rapido - Como Canjear Promocion',
    funnel_nombre: 'tieTxCan',
    campana_id: campaignId,
  })
