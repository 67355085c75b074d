/*
 * Turns the steps of a cash deposit or withdrawal into analytics events. The cash type picks the
 * ids and the word "Abono" or "Retiro", which the functions build into the names. Screen views,
 * clicks and steps go to separate calls of the analytics module, and the larger functions combine
 * the small ones.
 */
import {AmplitudService, firebaseGenericTag, walletLogScreenView} from '@/platform/analytics'
import {logOptionButton} from '../../walletEvents'
import type {CashOperation, CashType} from './cashApi'

const funnel = 'oPayEfe'
const isTopUp = (type: CashType) => type === 'ABONO_EFECTIVO'

/** Returns "Abono" or "Retiro", which most texts and event names contain. */
export const wordOf = (type: CashType) => (isTopUp(type) ? 'Abono' : 'Retiro')

/**
 * In each pair of ids the deposit comes first and the withdrawal second; logCashView picks by that
 * position.
 */
const views = {
  awareness: {name: 'Awareness', ids: [195, 199]},
  menu: {name: 'Menú', ids: [196, 200]},
  confirma: {name: 'Confirma', ids: [197, 201]},
  comprobante: {name: 'Comprobante', ids: [198, 202]},
} as const

/**
 * For example, 'menu' with a withdrawal logs id 200, "/oPayEfe_menuRetiro" and "Orvel Pay Efectivo
 * - Menú Retiro".
 */
export function logCashView(view: keyof typeof views, type: CashType): void {
  const {name, ids} = views[view]
  const word = wordOf(type)
  walletLogScreenView(ids[isTopUp(type) ? 0 : 1], `/oPayEfe_${view}${word}`, `Orvel Pay Efectivo - ${name} ${word}`)
}

/** Logs the start of a cash operation. */
export function logCashEntry(type: CashType): void {
  if (isTopUp(type)) logOptionButton('oPayGen_card_abonoEfe')
  firebaseGenericTag('halfModal_interaccion_clic', {
    id: 69,
    funnel_nombre: 'oPayGen',
    componenteUi_nombre: `oPayGen_halfModal_${isTopUp(type) ? 'carga' : 'retiro'}Efectivo`,
  })
  logCashView('awareness', type)
}

export const logCashStoresView = () => walletLogScreenView(203, '/oPayEfe_tiendas', 'Orvel Pay Efectivo - Tiendas')

export const logCashClick = (event: string, id: number, control: string) =>
  firebaseGenericTag(event, {id, funnel_nombre: funnel, componenteUi_nombre: `oPayEfe_${control}`})

export const logCashButton = (control: string) => logCashClick('boton_clic', 28, `boton_${control}`)

/** Logs a step to the second analytics service, for example "onboardingAbonoEfectivo". */
export const logCashStep = (step: string, type: CashType, nombre_cta: string, more = {}) =>
  AmplitudService.logEvent(`${step}${wordOf(type)}Efectivo`, {...more, nombre_cta})

export function logCashDecision(operation: CashOperation, nombre_cta: string): void {
  const {monto, empresa_id: nombreTienda, direccion_sucursal: direccionTienda, tipo_movimiento: type} = operation
  // The amount's key depends on the type: 15000 is sent as `monto_abono` for a deposit and as
  // `monto_retiro` for a withdrawal.
  const amount = isTopUp(type) ? {monto_abono: monto} : {monto_retiro: monto}
  logCashStep('autorizar', type, nombre_cta, {...amount, nombreTienda, direccionTienda})
}

export function logCashEnd(type: CashType, isDone: boolean): void {
  const word = wordOf(type)
  // Gives for example "abono_ok" or "retiro_nok".
  const respuesta_pago = `${word.toLowerCase()}_${isDone ? 'ok' : 'nok'}`
  AmplitudService.logEvent(`respuesta${word}Efectivo`, {respuesta_pago})
  // A failed end logs just the response; the two screen views below belong to a success.
  if (!isDone) return
  logCashView('comprobante', type)
  walletLogScreenView(isTopUp(type) ? 200 : 204, `/oPayEfe_exito${word}`, `oPayEfe_${word.toLowerCase()}OK`)
}
