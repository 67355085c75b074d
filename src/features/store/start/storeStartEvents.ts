/*
 * Defines the analytics events of the search for a store. Three small builders take the fixed
 * parts of an event and return the function that sends it, so callers need no arguments. Events
 * that describe a place or stations are written out, and take these as arguments.
 */
import {firebaseGenericTag, tagFunnel} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import type {Place} from '@/platform/position'
import {joinStoreCodes, storeCode, type StoreStation} from './nearbyStations'

/* The analytics events of the search for a store. */

type LocationCase =
  'lejos_tienda' | 'adelanta_compra' | 'adelanta_compra_delivery' | 'automatch_unico' | 'automatch_multiple'

/**
 * The builder runs when the module loads, but the inner function runs at each event. Reading the
 * device id there avoids asking for it during import.
 */
const logForDevice = (event: string) => () => firebaseGenericTag(event, {id_equipo: getDeviceId()})
/**
 * The component gets the funnel as its prefix: `logNotFoundModal` sends
 * `tinCliUbi_modal_noTeEncontramos`, the name that the button 'Volver al inicio' in
 * `StoreNotFound` also sends.
 */
const logComponent = (event: string, component: string) => () =>
  tagFunnel(event, 'tinCliUbi', {componenteUi_nombre: `tinCliUbi_${component}`})
/**
 * Funnel and screen together form the class: 'tieTxLan' and 'home' give `/tieTxLan_home`.
 */
const logView = (funnel: string, screen: string, title: string) => () =>
  tagFunnel('screen_view', funnel, {screen_class: `/${funnel}_${screen}`, screen_name: title})

export const logHomeStoreLauncher = logForDevice('home_launcher_tindra')
export const logStartStoreOrderFromMap = logForDevice('mapa_detalleTienda_comenzarPedido')

export const logAdvanceOrderOnboardingScreen = logView(
  'tinCliUbi',
  'onbAdelantaCompra',
  'Tindra CC Ubi - Onb Adelanta Compra',
)
export const logAdvanceOrderOnboardingStart = logComponent('onboarding_comenzar', 'onbAdelantaCompra')
export const logNoLocationScreen = logView('tinCliUbi', 'sinUbicacion', 'Tindra CC Ubi - Sin Ubicación')
export const logLocationOff = logComponent('mapa_gps_no_activo', 'estado_activarUbicacion')
/**
 * Names the same component as `logLocationOff`, so just the event name tells the two apart.
 */
export const logLocationOn = logComponent('mapa_gps_activo', 'estado_activarUbicacion')
export const logNotFoundModal = logComponent('modal_informacion_ver', 'modal_noTeEncontramos')
export const logStoreNotFoundScreenView = logView('tinCliUbi', 'noTeEncontramos', 'Tindra CC Ubi - No Te Encontramos')
export const logStoreLandingScreen = logView('tieTxLan', 'home', 'Tienda Transaccion Landing - Home')

/** `localCode` is the catalogue id of the store. */
export const logLocationCase = (locationCase: LocationCase, {latitude, longitude}: Place, localCode?: string) =>
  firebaseGenericTag('casoUbicacion', {
    tipo_origen: 'LAUNCHER',
    tipo_negocio: 'TINDRA',
    ubicacion_caso: locationCase,
    ubicacion_latitud: latitude,
    ubicacion_longitud: longitude,
    ...(localCode !== undefined && {ubicacion_codigoLocal: localCode}),
  })

/**
 * A station without a code is reported with an empty text, not left out.
 */
export const logSingleAutomatch = (station: StoreStation) =>
  firebaseGenericTag('tindra_automatch_unico_visualizacion', {
    funnel_nombre: 'tinCliTx',
    componenteUi_nombre: 'tinCliTx_automatch',
    tienda_automatch: storeCode(station),
  })

/**
 * Sent after the user has chosen, whereas `logStoreChooser` is sent as soon as the question opens.
 * Both list all the stations offered, for example '12,15', and not the one chosen.
 */
export const logAutomatchMultipleView = (stations: StoreStation[]) =>
  firebaseGenericTag('tindra_automatch_multiple_visualizacion', {
    funnel_nombre: 'tinCliTx',
    componenteUi_nombre: 'tinCliTx_automatch',
    tienda_automatch: joinStoreCodes(stations),
  })

export const logStoreChooser = (stations: StoreStation[]) =>
  tagFunnel('tindra_adelantaCompra_visualizacion', 'tinCliTx', {
    componenteUi_nombre: 'tinCliTx_adelantaCompra',
    tiendas: joinStoreCodes(stations),
  })
