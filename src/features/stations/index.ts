import {fetchPages} from '../../design/fetchPages'
import type {Place} from '../../platform/position'
import type {AnyStation} from './data'
import type {MapStation} from './allCompanies/mapStations'

export {forgetStations} from './data'
export {prepareStationsMap} from './prepareStationsMap'
export {OpenWithControl} from './directions/OpenWithControl'

/** Opens a station's own page. */
export const openStation = async (station: AnyStation) =>
  (await fetchPages(() => import('./detail/openStation')))?.openStation(station)

/**
 * Our stations that have a store, the nearest first; nothing after a failure, of which the person has been told. The
 * back end is asked while `from` is still being found out.
 */
export const fetchStoreStations = async (
  from: Place | Promise<Place>,
  options?: {isSilent?: boolean},
): Promise<MapStation[] | undefined> => (await import('./allCompanies/storeStations')).fetchStoreStations(from, options)

export type {MapStation}
