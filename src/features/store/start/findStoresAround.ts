import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {position, santiago} from '@/platform/position'
import {fetchStoreStations} from '@/features/stations'

/** Indoors a phone may need as long, and whoever waits can leave. */
const patienceMs = 12_000

/** The stores, nearest first, and where the person is, if that can be found out. Nothing when they have left the wait. */
export async function findStoresAround(options?: Parameters<typeof fetchStoreStations>[1]) {
  const finding = position.find(patienceMs)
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
