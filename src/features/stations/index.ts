import {fetchPages} from '../../design/fetchPages'
import type {AnyStation} from './data'

export {OpenWithControl} from './directions/OpenWithControl'

/** Opens a station's own page. */
export const openStation = async (station: AnyStation) =>
  (await fetchPages(() => import('./detail/openStation')))?.openStation(station)

export {stationsMapFilterState} from './stationsMapFilterState'
