/*
 * Turns the steps of a payment at a till into analytics tags. Apart from the tag for a scanned
 * code, the events go through `logView` for a screen or `logComponent` for a part of one, and both
 * add the funnel name. Nothing is kept between calls, so the events have the order in which the
 * callers log them.
 */
import {firebaseGenericTag, type TagParameters} from '@/platform/analytics'
import {isForAttendant, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {blockKind} from '../saleTotal/couponBlocks'

/* The analytics events of payments at a till. */

const funnel = 'tieCajTx'

/**
 * `properties` comes last, so a key given by the caller replaces a common one of the same name.
 */
const logComponent = (event: string, component: string, properties: TagParameters) =>
  firebaseGenericTag(event, {funnel_nombre: funnel, componenteUi_nombre: `${funnel}_${component}`, ...properties})

const logView = (screen: string, name: string, properties: TagParameters = {}) =>
  firebaseGenericTag('screen_view', {
    screen_class: `/${funnel}_${screen}`,
    screen_name: `Tienda Caja Transaccion - ${name}`,
    funnel_nombre: funnel,
    ...properties,
  })

export function logTillScanned(code: string): void {
  firebaseGenericTag('escanerTindraOk', {codigo_escaneado: code})
  logView('listadoProductos', 'Listado de Productos', {tienda: code})
}

/**
 * Logs the view before the coupon card on it. With 2 coupons the card is reported as 'conCupones',
 * with 0 as 'sinCupones'.
 */
export function logTillCheckout(code: string, coupons: number): void {
  logView('checkoutUnificado', 'Checkout Unificado', {tienda: code})
  logComponent('carga_componente_ok', 'card_visualizarCupon', {
    tipo: coupons ? 'conCupones' : 'sinCupones',
    n_cupones: coupons,
  })
}

/**
 * Only the view for a payment at the station carries the amount, as text: 990 is sent as '990'.
 */
export const logPaying = (pesos: number, isAtStation: boolean) =>
  isAtStation
    ? logView('intencionPagoAtendedor', 'Intencion Pago al Atendedor', {monto_pago_total: String(pesos)})
    : logView('procesandoPago', 'Procesando Pago')

export const logPaidAtTill = () => logView('aprobadisimoPagoAtendedor', 'Aprobadisimo Pago Atendedor')

export const logRejected = ({name, lastDigits}: PaymentMethod) =>
  logView('errorPago', 'Error de Pago', {nombre_medio_pago: name, numero_medio_pago: lastDigits})

/** Reports that the loyalty programme blocks all coupons. */
export const logCouponBlock = (code: string) =>
  logComponent('carga_componente_ok', 'cupones_bloqueo', {
    tipo_bloqueo: blockKind(code),
    codigo_estado: code,
  })

/**
 * A payment through the attendant is reported with '0' in place of the last digits.
 */
export const logMethod = (method: PaymentMethod) =>
  logComponent('radioButton_clic', 'radioButton_metodosPago', {
    radioButton_cta: method.name,
    tarjeta_numero: isForAttendant(method) ? '0' : method.lastDigits,
  })

/**
 * Returns a logger with the name fixed: 'pagarPedido' gives the component
 * 'tieCajTx_boton_pagarPedido' and the `boton_cta` 'pagarPedido'.
 */
const logButton = (name: string) => () => logComponent('boton_clic', `boton_${name}`, {boton_cta: name})

export const logChangeMethod = logButton('cambiarMetodoPago')
export const logAddCard = logButton('agregarTarjeta')
export const logProducts = logButton('detallePedido')
export const logPay = logButton('pagarPedido')
export const logCoupon = () => logComponent('card_clic', 'card_seleccionarCupon', {card_cta: 'seleccionarCupon'})
