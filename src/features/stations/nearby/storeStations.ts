/*
 * Fetches the map's stations, has them measured and sorted from a place, and keeps those with a
 * store.
 */
import type {Place} from '../../../platform/position'
import {assignDistancesAndSort, fetchMapStations, type MapStation} from './mapStations'

/**
 * An empty list means that no station has a store, `undefined` that there was no answer.
 */
export async function fetchStoreStations(from: Place, {isSilent = false} = {}): Promise<MapStation[] | undefined> {
  const answer = await fetchMapStations({others: false, isSilent})
  return answer && assignDistancesAndSort(answer.stations, from).filter(({stores}) => stores.length > 0)
}
