import {beforeEach, expect, test, vi} from 'vitest'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {splitAtMatch} from './highlight'

const showMessage = vi.fn(async () => {})
vi.mock('../mapAlert', () => ({showMapUnavailableAlert: () => showMessage()}))
vi.mock('@/platform/mapPlaces', () => ({}))
vi.mock('../data', () => ({searchHistory: undefined, insertHistory: undefined}))

const {PlaceSearch} = await import('./PlaceSearch')

const here = {latitude: -33.4, longitude: -70.6}
const old = (address: string, distance: number) => ({...here, address, distance})

beforeEach(() => {
  vi.useFakeTimers()
  showMessage.mockClear()
  return () => vi.useRealTimers()
})

function search() {
  const services = {
    suggest: vi.fn(async (text: string) => [{description: text, placeId: text, types: []}]),
    find: vi.fn(async (): Promise<typeof here | undefined> => here),
    recent: vi.fn(async () => [old('A', 9), old('B', 1), old('C', 5), old('D', 3)]),
    remember: vi.fn(async () => {}),
  }
  return {services, search: new PlaceSearch(here, services)}
}

test('earlier searches: the latest three are shown, all on demand, and the nearest three while typing', async () => {
  const {search: places} = search()
  await vi.advanceTimersByTimeAsync(0)
  const shown = () => places.shownRecent.map(({address}) => address).join('')
  expect([shown(), places.hasMoreRecent]).toEqual(['ABC', true])
  places.toggleRecent()
  expect(shown()).toBe('ABCD')
  void places.type('calle')
  await vi.advanceTimersByTimeAsync(400)
  expect([shown(), places.hasMoreRecent]).toEqual(['BDC', false])
})

test('a place that cannot be found moves nothing and is not remembered', async () => {
  const {search: places, services} = search()
  services.find.mockResolvedValueOnce(undefined)
  const suggestion = (description: string) => ({description, placeId: description, types: []})
  expect(await places.select(suggestion('Nowhere'), '')).toBeUndefined()
  services.find.mockRejectedValueOnce(new Error('offline'))
  expect(await places.select(suggestion('Nowhere'), '')).toBeUndefined()
  expect([services.remember.mock.calls.length, showMessage.mock.calls.length]).toEqual([0, 2])
  expect(await places.select(suggestion('Providencia'), '')).toEqual({...here, description: 'Providencia'})

  // A user who has gone back meanwhile reads nothing.
  vi.mocked(fetchOnPage).mockResolvedValueOnce(undefined)
  expect(await places.select(suggestion('Nowhere'), '')).toBeUndefined()
  expect(showMessage).toHaveBeenCalledTimes(2)
})

test('an earlier place can be opened offline', () => {
  const {search: places, services} = search()
  expect(places.repeat(old('A', 9))).toEqual({...here, description: 'A'})
  expect([services.find.mock.calls, services.remember.mock.calls]).toEqual([[], [['A', here]]])
})

test.each([
  ['Peñalolén, Santiago', 'penalolen ', ['', 'Peñalolén', ', Santiago']],
  ['Viña del Mar, Chile', 'MAR', ['Viña del ', 'Mar', ', Chile']],
  ['Ñuñoa', 'xyz', ['', '', 'Ñuñoa']],
  ['Ñuñoa', '', ['', '', 'Ñuñoa']],
])('"%s" is highlighted where it matches "%s"', (text, query, parts) => {
  expect(splitAtMatch(text, query)).toEqual(parts)
})
