import {fetchPages} from '../../design/fetchPages'
import type {Place} from '../../platform/position'
import type {AnyStation} from './data'
import type {MapStation} from './allCompanies/mapStations'

export {forgetStations} from './data'
export {prepareStationsMap} from './prepareStationsMap'
export {askForLocationInSettings} from './askForLocationInSettings'
export {OpenWithControl} from './directions/OpenWithControl'

/** Opens a station's own page. */
export const openStation = async (station: AnyStation) =>
  (await fetchPages(() => import('./detail/openStation')))?.openStation(station)

export {stationsMapFilterState} from './stationsMapFilterState'

/** Lets the person look for an address or a place; nothing when they go back without one. */
export const askPlace = async (from: Place) =>
  (await fetchPages(() => import('./search/PlaceSearchScreen')))?.askPlace(from)

/**
 * Our stations that have a store, the nearest first; nothing after a failure, of which the person has been told. The
 * back end is asked while `from` is still being found out.
 */
export const fetchStoreStations = async (
  from: Place | Promise<Place>,
  options?: {isSilent?: boolean},
): Promise<MapStation[] | undefined> => (await import('./allCompanies/storeStations')).fetchStoreStations(from, options)

export type {MapStation}
