import {openRoute} from '@/design/navigation'
import {logEvMapFunnel} from './evEvents'

/** The map of all stations, with the chargers in front. */
export function openEvStationsMap(open: typeof openRoute = openRoute) {
  logEvMapFunnel()
  open('/map/worlds', {tab: 3})
}
