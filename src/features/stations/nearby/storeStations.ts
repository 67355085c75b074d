import type {Place} from '../../../platform/position'
import {assignDistancesAndSort, fetchMapStations, type MapStation} from './mapStations'

export async function fetchStoreStations(from: Place): Promise<MapStation[] | undefined> {
  const answer = await fetchMapStations({others: false})
  return answer && assignDistancesAndSort(answer.stations, from).filter(({stores}) => stores.length > 0)
}
