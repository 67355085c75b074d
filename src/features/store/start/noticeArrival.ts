/*
 * Looks again for the user's location and unlocks ordering in a read-only visit once its store is
 * within the route radius. If the location, the stations or the store can't be found, it ends
 * silently and the visit stays read-only.
 */
import {Loadable} from '@/design/loading/Loadable'
import {position} from '@/platform/position'
import {fetchStoreStations} from '@/features/stations'
import {storeModule} from '../StoreModule'
import type {StoreVisit} from '../StoreVisit'
import {maxLocateMs} from './findStoresAround'
import {catalogueCodeForStore, isWithinRouteRadius} from './nearbyStations'

/** Lets users buy who were too far away when they opened the store, and have arrived since. */
export async function noticeArrival(visit: StoreVisit): Promise<void> {
  const module = storeModule()
  // Spares the search when another visit has taken over or orders are already allowed.
  if (module.visit !== visit || !module.isReadOnly) return
  const place = await position.find(maxLocateMs)
  if (!place) return
  const stations = await new Loadable(() => fetchStoreStations(place, {isSilent: true})).latest()
  const here = stations?.find(({stores}) => catalogueCodeForStore(stores[0]?.code) === visit.catalogueId)
  if (here && isWithinRouteRadius(here)) module.allowOrders(visit)
}
