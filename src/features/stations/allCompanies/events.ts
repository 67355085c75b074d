/*
 * Sends the analytics events of the map, its filters, searches and station taps. Most exports end
 * in `firebaseGenericTag` for an action or in `logView` for a screen, and several send both. The
 * small functions at the top supply the shared parameters and are called anew for each event, so a
 * changed loyalty level or device id is picked up. The only state is the flag for the first move
 * of the map.
 */
import {FBAppEvents, firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {DeviceBloc, getDeviceId, unknownDevice} from '@/platform/device'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import type {MapStation} from './mapStations'

/* Analytics events of the map with all companies. */

const device = () => ({id_equipo: getDeviceId()})
/** Some events identify the phone by its client id. */
const client = () => ({id_equipo: DeviceBloc.deviceData?.idCliente ?? unknownDevice})
const loyalty = () => ({tipo_fidelidad: userDataState.loyaltyName})
const person = () => ({...loyalty(), ...device()})

/**
 * Returns a function, so the device id is read when the event happens and not when the module
 * loads.
 */
const logDevice = (event: string) => () => firebaseGenericTag(event, device())
const logPerson = (event: string) => () => firebaseGenericTag(event, person())

/**
 * Lives outside `MapBloc`, so a new flow with its own map doesn't report the move again.
 */
const map = perUser(() => ({hasMoved: false}))

/** Reported once, however often the user opens the map. */
export function logMapMoved() {
  if (!map().hasMoved) firebaseGenericTag('mapa_interactuar', device())
  map().hasMoved = true
}

export const logBack = logDevice('mapa_volver')
/**
 * Shares its event name with `logCharger` and `logStationTap`, but carries only the device id.
 */
const logStationTapDeviceEvent = logDevice('mapa_eds')
export const logStoreCatalogueTap = logDevice('mapa_detalleTienda_irACatalogo')
export const logSortOpened = logPerson('mapa_filtro_ver_por')
export const logFuelOpened = logPerson('mapa_filtro_comb')
export const logFiltersOpened = logPerson('mapa_filtro_eds')
export const logPanelTapped = logPerson('mapa_halfmodal')

/**
 * Adds the prefixes: path "home" and group "home" become "/map_home" and "map_home". `extra` is
 * spread last, so it could replace the content group.
 */
const logView = (id: number, path: string, name: string, group: string, extra: Record<string, string> = {}) =>
  FirebaseTagEvents.logScreenView(id, `/map_${path}`, name, 'map', {content_group: `map_${group}`, ...extra})

export function logMapHomeScreenView() {
  logView(55, 'home', 'Mapa-Home', 'home')
  firebaseGenericTag('visualizacion_mapa', device())
  FBAppEvents.tagEvent('visualizacion_fidelidad')
  triggerInAppMessage('visualizacion_mapa')
}

/**
 * Station 123 with services 8 and 67 gives the path "/map_Estación_123" and the brand "8-67".
 */
const logMapScreenView = (kind: 'Estación' | 'Tienda', {code, services}: MapStation) =>
  logView(56, `${kind}_${code}`, `Mapa - ${kind} - ${code}`, kind, {puntoDeServicio_marca: services.join('-')})

const logCharger = ({code}: MapStation) => firebaseGenericTag('mapa_eds', {id_eds: code, ...loyalty(), ...client()})

export function logStationContentEvent(station: MapStation) {
  const {code, stores} = station
  // A charger without a store leaves this part of the names empty, as in "Ambrel_123__detalle".
  const store = stores[0]?.name ?? ''
  logCharger(station)
  const name = `Mapa - Ambrel - ${code} - ${store} - Detalle`
  logView(57, `Ambrel_${code}_${store}_detalle`, name, `Ambrel_${store}_detalle`)
}

/** Logs "Ir a Ambrel" on a station's card, with two events. */
export function logChargersOpened(station: MapStation) {
  // The next call sends this event too, so "mapa_eds" goes out twice before and after no other
  // step; dropping either changes the counts.
  logCharger(station)
  logStationContentEvent(station)
}

export function logMapSearchEvent() {
  firebaseGenericTag('mapa_buscar', {...loyalty(), ...client()})
  logView(58, 'buscadorZonaGeografica', 'Mapa - Buscador Zona Geográfica', 'buscador')
}

export const logAmbrelMapEvent = () => firebaseGenericTag('ambPer_mapa', {id: 74, ...device(), funnel_nombre: 'gen'})

export function logStationTap(station: MapStation, isStoreView = false) {
  // The order matters: a charger counts as one even in the store view. A station with a store
  // counts as a store only in that view, and as a plain station elsewhere.
  if (station.code.includes('Ambrel')) logStationContentEvent(station)
  else if (station.stores.length && isStoreView) logMapScreenView('Tienda', station)
  else {
    logMapScreenView('Estación', station)
    firebaseGenericTag('mapa_eds', {id_eds: station.code, ...person()})
  }
  // Follows in all three cases, so a charger or plain station sends "mapa_eds" twice with
  // different parameters, and a store once.
  logStationTapDeviceEvent()
}

export function logStoreListed(station: MapStation) {
  const {code, stores} = station
  logMapScreenView('Tienda', station)
  // The store's code is optional, so a text takes its place if the station has no store or the
  // store no code.
  firebaseGenericTag('mapa_listaDesplegable', {
    ...device(),
    codigo_eds: code,
    codigo_tienda: String(stores[0]?.code ?? 'No tiene codigo de tienda'),
  })
}

export const logStoreChosenToOrder = (storeCode: number) =>
  firebaseGenericTag('tindra_adelantaCompra_seleccion', {
    ...device(),
    funnel_nombre: 'tinCliTx',
    componenteUi_nombre: 'tinCliTx_adelantaCompra',
    tienda_seleccion: String(storeCode),
  })
