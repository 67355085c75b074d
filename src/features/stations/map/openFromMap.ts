import {openRoute} from '@/design/navigation'
import type {AnyStation} from '../data'
import type {StationsMap} from './StationsMap'

/** Opens a station's own page; its marker stands out until the next one. */
export function openFromMap(map: StationsMap, station: AnyStation) {
  map.select(station)
  openRoute('/map/station', {station})
}
