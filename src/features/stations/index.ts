import {fetchPages} from '../../design/fetchPages'
import type {Place} from '../../platform/position'
import type {AnyStation} from './data'

export {forgetStations} from './data'
export {OpenWithControl} from './directions/OpenWithControl'

/** Opens a station's own page. */
export const openStation = async (station: AnyStation) =>
  (await fetchPages(() => import('./detail/openStation')))?.openStation(station)

export {stationsMapFilterState} from './stationsMapFilterState'

/** Lets the person look for an address or a place; nothing when they go back without one. */
export const askPlace = async (from: Place) =>
  (await fetchPages(() => import('./search/PlaceSearchScreen')))?.askPlace(from)
