import {beforeEach, expect, test, vi} from 'vitest'
import {splitAtMatch} from './highlight'

const showMessage = vi.fn(async () => {})
vi.mock('../mapAlert', () => ({showMapUnavailableAlert: () => showMessage()}))
vi.mock('../../../platform/mapPlaces', () => ({}))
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

test('one question for quick typing, with all its letters; two letters ask nobody', async () => {
  const {search: places, services} = search()
  for (const text of ['p', 'pr', 'pro', 'prov']) void places.type(text)
  await vi.advanceTimersByTimeAsync(400)
  expect(services.suggest.mock.calls).toEqual([['prov']])
  expect(places.suggestions).toEqual([{description: 'prov', placeId: 'prov', types: []}])
  void places.type('pr')
  await vi.advanceTimersByTimeAsync(400)
  expect([services.suggest.mock.calls.length, places.suggestions]).toEqual([1, undefined])
})

test('a late answer is waited for in sight, unless nobody wants it any more', async () => {
  const {search: places, services} = search()
  let answer = () => {}
  services.suggest.mockReturnValue(new Promise(resolve => (answer = () => resolve([]))))
  void places.type('prov')
  await vi.advanceTimersByTimeAsync(2000)
  expect(places.isWaiting).toBe(true)
  answer()
  await vi.advanceTimersByTimeAsync(0)
  expect([places.isWaiting, places.suggestions]).toEqual([false, []])

  services.suggest.mockReturnValue(new Promise(() => {}))
  void places.type('cal')
  await vi.advanceTimersByTimeAsync(500)
  void places.clear()
  await vi.advanceTimersByTimeAsync(2000)
  expect(places.isWaiting).toBe(false)
})

test('old places: three of the newest, all on demand, and the nearest three while somebody types', async () => {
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
  expect(await places.select('Nowhere')).toBeUndefined()
  services.find.mockRejectedValueOnce(new Error('offline'))
  expect(await places.select('Nowhere')).toBeUndefined()
  expect([services.remember.mock.calls.length, showMessage.mock.calls.length]).toEqual([0, 2])
  expect(await places.select('Providencia')).toEqual({...here, description: 'Providencia'})
})

test.each([
  ['Peñalolén, Santiago', 'penalolen ', ['', 'Peñalolén', ', Santiago']],
  ['Viña del Mar, Chile', 'MAR', ['Viña del ', 'Mar', ', Chile']],
  ['Ñuñoa', 'xyz', ['', '', 'Ñuñoa']],
  ['Ñuñoa', '', ['', '', 'Ñuñoa']],
])('"%s" is marked where "%s" stands', (text, query, parts) => {
  expect(splitAtMatch(text, query)).toEqual(parts)
})
