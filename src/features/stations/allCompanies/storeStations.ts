/*
 * Fetches the map's stations, gives them distances from a place, sorts them and keeps those with a
 * store, or all of them with `others`.
 */
import type {Place} from '@/platform/position'
import {assignDistancesAndSort, fetchMapStations, type MapStation} from './mapStations'

type Options = {isSilent?: boolean; /** Also stations that name no store of their own. */ others?: boolean}

export async function fetchStoreStations(
  from: Place | Promise<Place>,
  {isSilent = false, others = false}: Options = {},
): Promise<MapStation[] | undefined> {
  const answer = await fetchMapStations({others: false, isSilent})
  // A missing answer is passed on as undefined, which differs from an empty list. The place may
  // still be a promise and is awaited only once stations have arrived.
  return answer && assignDistancesAndSort(answer.stations, await from).filter(({stores}) => others || stores.length > 0)
}
