import type {Place} from '@/platform/position'
import type {MapStation} from './allCompanies/mapStations'

export {forgetStations} from './data'
export {prepareStationsMap} from './prepareStationsMap'
export {OpenWithControl} from './directions/OpenWithControl'

/**
 * Requests Orvel's stations with a store, nearest first, while `from` is still being determined. Returns `undefined`
 * after a failure, of which the user was told.
 */
export const fetchStoreStations = async (
  from: Place | Promise<Place>,
  options?: {isSilent?: boolean; others?: boolean},
): Promise<MapStation[] | undefined> => (await import('./allCompanies/storeStations')).fetchStoreStations(from, options)

export type {MapStation}
