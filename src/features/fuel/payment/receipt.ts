import {openRoute} from '@/design/navigation'
import {appRemoteSettings} from '@/session/remoteSettings'
import {leaveService, returnHome} from '@/session/home'
import {firebaseGenericTag} from '@/platform/analytics'
import type {SaleClosing} from '@/session/payments/saleAdapter'
import {openPaymentReceipt} from '@/features/history'
import {logSurveyScreenView, openExperienceRating} from '@/features/rating'
import {openStore} from '@/features/store'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {fuelCompany} from '../checkout/fuelSales'
import {logAttended, logStep} from '../fuelEvents'
import {offerCoupon} from './offerCoupon'

/** Continues after an approved payment: offers a gift coupon that was taken meanwhile, or opens the receipt. */
export async function continueAfterApproval(checkout: FuelCheckout): Promise<void> {
  logAttended('continuarAprobadisimo')
  if (!(await offerGift(checkout))) await openFuelReceipt(checkout)
}

export async function openFuelReceipt(checkout: FuelCheckout): Promise<void> {
  const {payment} = checkout
  const closing = payment?.closing
  if (!closing) return leaveService()
  if (payment.mode === 'attenuator') return rateExperience(closing)
  const {kind, origin} = checkout.sale
  const logOpened = () => {
    logStep(kind, 'receipt')
    // With this setting the receipt itself asks for a rating.
    if (kind === 'attended' && appRemoteSettings.ratingCase === 'defaultCase') logSurveyScreenView(origin)
  }
  await openPaymentReceipt(closing.codigoEmpresa, closing.idTransaccion, {
    pointsStatus: kind === 'island' ? checkout.earlierStatus : undefined,
    onOpened: logOpened,
  })
}

/** Opens the receipt from the notification that the tank is full. */
export const openRefuelReceipt = (id: string) =>
  openPaymentReceipt(fuelCompany, id, {onOpened: () => logStep('selfService', 'receipt')})

/** Returns `true` when the user leaves to use the coupon. */
async function offerGift({visit}: FuelCheckout): Promise<boolean> {
  const {coupon, status, hasTakenGift} = visit ?? {}
  const leadsToShop = coupon?.tipo_venta === 1 && !!coupon.imagen_url && !!coupon.modal
  const shop = appRemoteSettings.storeList.find(({cod_eds}) => cod_eds === String(status?.idEstacion))
  if (!leadsToShop || !hasTakenGift || !shop) return false

  const component = {funnel_nombre: 'ComAsiTx', componenteUi_nombre: 'ComAsiTx_modal_recordatorioDeCupon'}
  firebaseGenericTag('modal_informacion_ver', component)
  const choice = await offerCoupon({
    imageUrl: coupon.imagen_url,
    title: coupon.modal!.modal_pago_texto,
    primaryLabel: shop.cod_tienda ? 'Ir a comprar' : 'Ir a cupones Brio',
  })
  const goesShopping = choice === 'primary' && !!shop.cod_tienda
  if (choice !== 'primary' || goesShopping) {
    firebaseGenericTag('modal_informacion_clic', {
      ...component,
      boton_cta: goesShopping ? 'irComprar' : 'canjearMasTarde',
    })
  }
  if (choice !== 'primary') return false
  void returnHome()
  if (shop.cod_tienda) await openStore(shop.cod_tienda, {origin: 'NUMERALES'})
  else openRoute('/coupons')
  return true
}

/** Asks for a rating in place of the receipt, which does not exist yet after paying the attendant. */
async function rateExperience({codigoEmpresa, tipoOrigen, idTransaccion: codigoTx, fechaTx}: SaleClosing) {
  logStep('attended', 'receipt')
  await openExperienceRating({codigoTx, codigoEmpresa, tipoOrigen, fechaTx})
}
