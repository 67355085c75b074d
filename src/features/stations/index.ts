import type {Place} from '@/platform/position'
import type {MapStation} from './allCompanies/mapStations'

export {forgetStations} from './data'
export {prepareStationsMap} from './prepareStationsMap'
export {OpenWithControl} from './directions/OpenWithControl'

/**
 * Our stations that have a store, the nearest first; nothing after a failure, of which the person has been told. The
 * back end is asked while `from` is still being found out.
 */
export const fetchStoreStations = async (
  from: Place | Promise<Place>,
  options?: {isSilent?: boolean; others?: boolean},
): Promise<MapStation[] | undefined> => (await import('./allCompanies/storeStations')).fetchStoreStations(from, options)

export type {MapStation}
