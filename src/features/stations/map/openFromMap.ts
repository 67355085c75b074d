import {openRoute} from '@/design/navigation'
import type {AnyStation} from '../data'
import type {StationsMap} from './StationsMap'

/** Opens a station's page and highlights its marker. */
export function openFromMap(map: StationsMap, station: AnyStation) {
  map.select(station)
  openRoute('/map/station', {station})
}
