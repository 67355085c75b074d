import {OrvelToastController} from '@/design/toast'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import type {OfferedCoupon} from '@/features/loyalty'
import type {SalePreauthorization} from '@/features/payments'
import type {StoreLocation} from '../catalogue/products'
import {blockKind, explainedBlocks} from '../saleTotal/couponBlocks'
import {logComponent} from '../storeEvents'

/**
 * Tells the user whether the order accepts the chosen coupon. Returns `false` when the coupon has to be cleared,
 * because the order does not accept it or all coupons are blocked. `isChosenAnew` is `false` right before the payment,
 * so that an accepted coupon is not reported twice.
 */
export function judgeCoupon(
  chosen: OfferedCoupon | undefined,
  {coupons, couponState = '1'}: SalePreauthorization,
  {codigoEmpresa: id_empresa, tipoOrigen: tipo_origen}: StoreLocation,
  isChosenAnew: boolean,
): boolean {
  const isBlocked = explainedBlocks.has(couponState)
  const isApplied = !!chosen && !isBlocked && coupons.some(({cuponId}) => cuponId === chosen.cuponId)
  const isGood = isApplied || (!chosen && !isBlocked)
  if (isGood && !isChosenAnew) return true
  const tell = (event: string, id_cupon: string) =>
    firebaseGenericTag(event, {id_cupon, cupon_modal: 'no', id_empresa, tipo_origen})
  if (isBlocked) {
    const tipo_bloqueo = blockKind(couponState)
    logComponent('carga_componente_ok', 'tieEcoTx', 'cupones_bloqueo', {tipo_bloqueo, codigo_estado: couponState})
  }
  if (chosen && !isBlocked) {
    if (isApplied) OrvelToastController.show('Tu cupón aplicó correctamente.', 'success', 4)
    else OrvelToastController.show('Tu cupón no aplica a esta compra.', 'error', 4)
    AmplitudService.logEvent('seleccionCuponTiendaSG', {
      cupon_id: chosen.cuponId,
      cupon_descripcion: chosen.DescripcionCupon,
      resultado: isApplied ? 'EXITO' : 'ERROR',
      resultado_codigo: couponState,
    })
  }
  if (isGood) {
    tell('cupon_aplicado_ok', chosen?.cuponId ?? '')
    return true
  }
  if (chosen) tell('cupon_aplicado_nok', chosen.cuponId)
  firebaseGenericTag('modal_error_ver', {
    funnel_nombre: 'tinScaTx',
    componenteUi_nombre: 'tinScaTx_modal_cuponInvalido',
    error_razon: 'cupon_restriccion',
    detalle_error: couponState,
  })
  return false
}
