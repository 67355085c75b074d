import {fetchMap} from '@/design/map/OrvelMap'
import {prepareStations} from './data'
import {stationDetailScreens} from './detail/routes'
import {stationScreens} from './routes'

/** Loads the map's code and stations while the user is still on the home page. */
export async function prepareStationsMap(): Promise<void> {
  await Promise.all([stationScreens.fetch(), fetchMap()])
  await prepareStations()
  await stationDetailScreens.fetch()
}
