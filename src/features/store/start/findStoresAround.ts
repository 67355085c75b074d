import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {position, santiago} from '@/platform/position'
import {fetchStoreStations} from '@/features/stations'

/** Indoors a phone may take this long to find its location. */
export const maxLocateMs = 12_000

/**
 * Returns the stores, nearest first, and the user's location if it is known. Returns `undefined` when the user cancels
 * the wait.
 */
export async function findStoresAround(options?: Parameters<typeof fetchStoreStations>[1]) {
  const finding = position.find(maxLocateMs)
  const fetched = await fetchOnPage(
    () =>
      fetchStoreStations(
        finding.then(found => found ?? santiago),
        options,
      ),
    'Tindra',
  )
  if (!fetched) return undefined
  const {answer: stations} = fetched
  return {stations, place: stations && (await finding)}
}
