import {openRoute} from '@/design/navigation'
import {logEvMapFunnel} from './evEvents'

/** Opens the stations map with the chargers. */
export function openEvStationsMap(open: typeof openRoute = openRoute) {
  logEvMapFunnel()
  open('/map/worlds', {tab: 3})
}
