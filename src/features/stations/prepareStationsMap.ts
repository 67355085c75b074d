import {fetchMap} from '@/design/map/OrvelMap'
import {prepareStations} from './data'
import {stationDetailScreens} from './detail/routes'
import {stationScreens} from './routes'

/** Fetches what the map is made of while the person is still at home. */
export async function prepareStationsMap(): Promise<void> {
  await Promise.all([stationScreens.fetch(), fetchMap()])
  await prepareStations()
  await stationDetailScreens.fetch()
}
