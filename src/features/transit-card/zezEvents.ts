/*
 * Sends the transit card's analytics: named tags for actions, and screen views from a fixed table.
 * Callers pass only a short name or a key of the table, and the prefix, device id and screen
 * details are added here.
 */
import {firebaseGenericTag, transitCardLogScreenView, type TagParameters} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'

/**
 * 'Checkout_Pagar' is sent as 'Zez_Checkout_Pagar'. The device id comes after the spread, so it
 * replaces an `id_equipo` among the parameters.
 */
export const tagZez = (name: string, parameters: TagParameters = {}) =>
  firebaseGenericTag(`Zez_${name}`, {...parameters, id_equipo: getDeviceId()})

/** Nightly top-ups are logged as "ALT", single ones as "SPOT". */
export const flowOf = (isAutomatic: boolean) => (isAutomatic ? 'ALT' : 'SPOT')

/**
 * Each entry holds id, screen class, screen name and funnel, in the order of the logger's
 * parameters. `satisfies` checks that and keeps the keys, so `logZezView` rejects an unknown view
 * when compiled.
 */
const views = {
  home: [70, '/zezHom_inicio', 'zez Home - Inicio', 'zezHom'],
  typeChoice: [59, '/zezOnb_seleccionDeTipoDeCarga', 'zez Onboarding - Seleccion de tipo de carga', 'zezOnb'],
  automaticIntro: [71, '/zezHom_altOnboarding', 'zez Home - ALT Onboarding', 'zezHom'],
  newCard: [60, '/zezSpoCre_tarjetaZez', 'zez Spot Creacion - Tarjeta zez', 'zezSpoCre'],
  newAutomaticCard: [67, '/zezAltCre_tarjetaZez', 'zez ALT Creacion - Tarjeta zez', 'zezAltCre'],
  refusedCard: [65, '/zezCre_tarjetaInvalido', 'zez Creación - Tarjeta Invalida', 'zezSpoCre'],
  amount: [61, '/zezSpoCar_monto', 'zez Spot Carga - Monto', 'zezSpoCar'],
  automaticAmount: [68, '/zezAltPro_monto', 'zez ALT Programacion  - Monto', 'zezAltPro'],
  checkout: [62, '/zezSpoCar_carrito', 'zez Spot Carga - Carrito', 'zezSpoCar'],
  success: [64, '/zezSpoCar_confirmacion', 'zez Spot Carga - Confirmacion', 'zezSpoCar'],
  refusedPayment: [66, '/zezSpoCar_metodoPagoRechazado', 'zez Spot Carga - Metodo de Pago Rechazado', 'zezSpoCar'],
  automaticSuccess: [69, '/zezAltPro_confirmacion', 'zez ALT Programacion  - Confirmacion', 'zezAltPro'],
} satisfies Record<string, Parameters<typeof transitCardLogScreenView>>

export const logZezView = (view: keyof typeof views) => {
  const [id, screenClass, screenName, funnel] = views[view] as [number, string, string, string]
  transitCardLogScreenView(id, screenClass, screenName, funnel)
}
