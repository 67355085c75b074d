/*
 * Leads the user from home or a link to a store: a check for a card, an introduction, the location
 * permission, then a search around the user. `enterStore` begins, and may stop at a page from
 * which `finishOrderAheadOnboarding` or `requestLocation` goes on. These paths meet in
 * `showNearbyStores`, which puts the nearby stations in `storeModule` and opens a page;
 * `chooseNearest` then reads them back to pick a store.
 */
import {openRoute, replaceRoute} from '@/design/navigation'
import {ask} from '@/design/questions'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {position, santiago} from '@/platform/position'
import {openLocationSettings} from '@/platform/phone/systemSettings'
import {SecurityStoreService} from '@/session/keys/securityStore'
import {explainLocationPermission} from '@/design/map/explainLocationPermission'
import type {MapStation} from '@/features/stations'
import {requireCard} from '../NoCardsSheet'
import {storeModule} from '../StoreModule'
import {
  catalogueCodeForStore,
  hasDeliveryStation,
  isWithinRouteRadius,
  stationsWithinStoreRadius,
} from './nearbyStations'
import {findStoresAround} from './findStoresAround'
import {openStationStore} from './openStore'
import {StoreChooser} from './StoreChooser'
import {StoreNotFoundSheet} from './StoreNotFound'
import {
  logAdvanceOrderOnboardingScreen,
  logAdvanceOrderOnboardingStart,
  logAutomatchMultipleView,
  logHomeStoreLauncher,
  logLocationCase,
  logLocationOff,
  logLocationOn,
  logNoLocationScreen,
  logNotFoundModal,
  logSingleAutomatch,
  logStoreChooser,
  logStoreLandingScreen,
  logStoreNotFoundScreenView,
} from './storeStartEvents'

/**
 * Saved and read together with the device id. The value itself doesn't matter: `enterStore` takes
 * anything but `undefined` to mean that the introduction has been finished.
 */
const onboardingKey = 'kClickAndCollectPreferenceKey'

/** Finds the store that the user is in or near: for home, and for links without a store. */
export async function enterStore(origin: string): Promise<void> {
  // Kept in the module because the search may go on from another page, through functions that
  // don't receive the origin.
  storeModule().setOrigin(origin)
  logHomeStoreLauncher()
  if (!(await requireCard({isAtDoor: true}))) return
  if ((await SecurityStoreService.read(onboardingKey, getDeviceId())) !== undefined) return findStores()
  openRoute('/tindra/adelanta-tu-pedido')
  logAdvanceOrderOnboardingScreen()
  logAdvanceOrderOnboardingStart()
}

/** Ends the introduction, which is shown only once. The next page replaces it. */
export async function finishOrderAheadOnboarding(): Promise<void> {
  // Saved before the search, so the introduction stays away even if the user cancels the search.
  // If saving fails, the search doesn't start.
  await SecurityStoreService.save(onboardingKey, getDeviceId(), '1')
  await findStores({replaces: true})
}

/** `replaces` means that the next page replaces the current one. */
async function findStores({replaces = false} = {}): Promise<void> {
  if ((await position.permission()) === 'granted') return showNearbyStores({replaces})
  const open = replaces ? replaceRoute : openRoute
  open('/tindra/ubicacion')
  logNoLocationScreen()
  logLocationOff()
}

/** Names of the permission states in analytics. */
const stateNames = {granted: 'whileInUse', denied: 'denied', permanentlyDenied: 'deniedForever'}

/** Requests the location permission, after the user has read the reason. */
export async function requestLocation(): Promise<void> {
  firebaseGenericTag('tindra_sg_activarUbicacion_activar', {id_equipo: getDeviceId()})
  const permission = await position.request()
  if (permission === 'granted') {
    // Awaited, so the event with the permission's state goes out after the search and any choice
    // of a store have ended.
    await showNearbyStores({replaces: true})
  } else {
    firebaseGenericTag('casoUbicacion', {
      tipo_origen: 'LAUNCHER',
      tipo_negocio: 'TINDRA',
      ubicacion_caso: 'sin_gps',
      ubicacion_latitud: 0,
      ubicacion_longitud: 0,
    })
  }
  firebaseGenericTag('tindra_sg_activarUbicacion', {id_equipo: getDeviceId(), estado: stateNames[permission]})
  // With the permission granted, nothing more happens here. Otherwise the system settings open,
  // and the explanation appears if they could not be opened.
  if (permission !== 'granted' && !(await openLocationSettings())) await explainLocationPermission()
}

async function showNearbyStores({replaces}: {replaces: boolean}): Promise<void> {
  // `stations` is missing when the user cancels the wait, and also when the request gives none.
  // Then no page opens, no event is sent and the stations of an earlier search stay in the module.
  const {stations, place} = (await findStoresAround()) ?? {}
  if (!stations) return
  // If the user's location is unknown, no store counts as near.
  const nearby = place ? stations.filter(isWithinRouteRadius) : []
  // Must come before `chooseNearest`, which reads the stations from the module. It is also done
  // for an empty list, so that the module learns that nothing is near.
  storeModule().setNearby(nearby)
  if (nearby.length) {
    const open = replaces ? replaceRoute : openRoute
    open('/tindra/entrada')
    logStoreLandingScreen()
    // Without a place `nearby` is empty, so `santiago` merely satisfies the type here. In the
    // 'lejos_tienda' event below it does count: an unknown location is reported with those
    // coordinates.
    await chooseNearest(place ?? santiago)
  } else if (replaces) {
    replaceRoute('/tindra/sin-tiendas')
    logStoreNotFoundScreenView()
  } else {
    // Not awaited, so the events go out while the sheet is still open.
    ask(answer => <StoreNotFoundSheet onClose={answer} />, 'sheet')
    logNotFoundModal()
  }
  if (!nearby.length) logLocationCase('lejos_tienda', place ?? santiago)
  logLocationOn()
}

/** Opens the store that the user is in. When there are several, the user chooses. */
async function chooseNearest(place: typeof santiago): Promise<void> {
  const {nearby} = storeModule()
  // From the stations that take orders, this keeps those whose own store radius contains the user.
  // With store radii of 0.1 km, stations at 0.05 and 0.08 km both stay and the user must choose;
  // with stations at 0.05 and 2 km, the first one opens directly.
  const here = stationsWithinStoreRadius(nearby)
  const [station, ...others] = here
  if (!station) {
    // The call also sends an analytics event when it finds a delivery, so its answer is kept and
    // not asked for twice.
    const isDelivered = hasDeliveryStation(nearby)
    storeModule().setLocationCase(isDelivered ? 'ADELANTA_COMPRA_DELIVERY' : 'ADELANTA_COMPRA')
    return logLocationCase(isDelivered ? 'adelanta_compra_delivery' : 'adelanta_compra', place)
  }
  if (others.length) {
    const texts = {title: 'Pedido en tienda', question: '¿Dónde quieres retirar?'}
    const choice = ask<MapStation>(answer => <StoreChooser {...texts} stations={here} onAnswer={answer} />, 'sheet')
    logStoreChooser(here)
    logLocationCase('automatch_multiple', place)
    const chosen = await choice.answered
    if (!chosen) return
    logAutomatchMultipleView(here)
    // No `kind` is given, so `openStationStore` fills in 'clickAndCollect', whereas a single match
    // below passes 'autoMatch'.
    return openStationStore(chosen.stores[0]?.code, {origin: 'MAPA', locationCase: 'AUTOMATCH_MULTIPLE'})
  }
  const code = station.stores[0]?.code
  logSingleAutomatch(station)
  logLocationCase('automatch_unico', place, catalogueCodeForStore(code))
  await openStationStore(code, {
    kind: 'autoMatch',
    origin: storeModule().search.origin,
    locationCase: 'AUTOMATCH_UNICO',
  })
}
