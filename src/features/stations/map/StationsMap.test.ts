/*
 * Exercises `StationsMap` as a whole: what it lists, when it moves the camera, how it marks
 * outdated data and when it stops reacting. `holder` steers the mocked position, `data` gives the
 * responses, and the change events are the real ones. A test usually opens a map, triggers
 * something and reads `list`, `stations` or the recorded camera moves. `dispose` matters, because
 * the events are shared and outlive a test.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {afterAbsence} from '@/platform/lifecycle'
import type {FuelStationRecord} from '../data'
import {chargersUpdated, favoriteChanged, showOwnStations} from '../data/changes'

const home = {latitude: -33.44, longitude: -70.65}
/**
 * Created with `vi.hoisted`, so that it exists before the imports run and the mock below can use
 * it.
 */
const holder = vi.hoisted(() => ({
  latest: undefined as object | undefined,
  isAllowed: true,
  // `follow` replaces this with the map's own listener; calling it then plays a movement of the
  // user.
  moved: (_place: object) => {},
}))
vi.mock('@/features/ev', () => ({introduceCharging: vi.fn()}))
vi.mock('@/platform/position', () => ({
  santiago: home,
  position: {
    // A getter, so that the value is looked up at each access and not fixed when the mock is
    // created.
    get latest() {
      return holder.latest
    },
    isAllowed: async () => holder.isAllowed,
    find: async () => home,
    recall: async () => undefined,
    follow(tell: (place: object) => void) {
      holder.moved = tell
      return () => {}
    },
  },
}))

/** A station at this distance to the north. */
const station = (pinCode: number, km: number, price = 1000) =>
  ({
    world: 'gasStation',
    pinCode,
    businessCode: 1,
    name: `${pinCode}`,
    latitude: home.latitude + km / 111.3,
    longitude: home.longitude,
    distance: km,
    company: 1,
    productPrices: [price],
    services: [],
    agreements: [],
    isFavorite: false,
    outOfService: false,
  }) as unknown as FuelStationRecord

const worlds = [1, 2, 3].map(code => ({code, name: `${code}`, businessCodes: [code]}))

/**
 * The usual 30 fuel stations lie 0 to 29 km away, with the distance as pin code and 2000 minus the
 * distance as price. The nearest is thus the dearest, and the two sort orders are opposites.
 */
const data = {
  chargersUpdated,
  favoriteChanged,
  showOwnStations,
  // The code less 1 is the index, so `start(3)` opens the chargers.
  worldKindForCode: (code: number) => (['gasStation', 'food', 'electromobility'] as const)[code - 1],
  ownCompany: 1,
  petrobras: 2,
  initDBs: vi.fn(async () => 'changed'),
  getWorlds: vi.fn(async () => worlds),
  getFuelStations: vi.fn(async (_search: object) => Array.from({length: 30}, (_, km) => station(km, km, 2000 - km))),
  getFoodStations: async () => [],
  getAdvancedFilterOptions: async () => [],
  getQuickFilterOptions: async () => [{code: 4, name: 'Diésel'}],
  getSortOptions: async () => ['Cercanía', 'Precio'],
  getQuickFilterSortPreference: async () => ({products: [4], sort: 'Cercanía'}),
  saveQuickFilterSortPreference: async () => {},
  countFavorites: async () => 0,
  getElectroStations: async () => [station(3, 3)],
  refreshChargerStates: vi.fn(async () => true),
}
vi.mock('../data', () => data)

const {StationsMap} = await import('./StationsMap')

async function openedMap() {
  const map = new StationsMap()
  expect(await map.start()).toBe(true)
  return map
}

const pins = (map: InstanceType<typeof StationsMap>) => map.list.map(({pinCode}) => pinCode)

// Restores what tests change for good. The other overrides are of the `Once` kind and apply to a
// single call.
beforeEach(() => {
  data.initDBs.mockResolvedValue('changed')
  holder.isAllowed = true
})

test('the list contains the nearest 25 stations; sorted by price, the cheapest of them come first', async () => {
  const map = await openedMap()
  expect(data.getFuelStations.mock.lastCall?.[0]).toMatchObject({fuelCode: 4, from: home})
  expect([map.markers.length, pins(map).length, pins(map)[0]]).toEqual([30, 25, 0])
  // Not awaited, as the new order must be visible at once. Price sorts only the 25 nearest: 24
  // costs 1976 and 23 costs 1977, while 29 would be cheaper at 1971 but is not in the list.
  void map.sorts.gasStation.select('Precio')
  expect(pins(map).slice(0, 2)).toEqual([24, 23])
  map.dispose()
})

test('around a searched place the nearest stations come first, and the map does not follow the user', async () => {
  const map = await openedMap()
  // A degree of latitude is about 111.3 km, so this place coincides with station 20. The distance
  // shown is still the one from the user: 20, not 0.
  const place = {latitude: home.latitude + 20 / 111.3, longitude: home.longitude, description: 'North'}
  map.search(place)
  expect(pins(map)[0]).toBe(20)
  expect(map.list[0]?.distance).toBeCloseTo(20, 1)
  expect(map.stationOf('20')?.distance).toBeCloseTo(20, 1)

  const moves: object[] = []
  map.camera.obey(move => moves.push(move))
  // Empties the array in place, because the callback above holds on to it.
  moves.length = 0
  // A step of 0.1 degrees to the south, about 11 km, which must not move the map while a place is
  // searched.
  holder.moved({...home, latitude: home.latitude - 0.1})
  expect(moves).toEqual([])
  map.place.clearSearch()
  expect(moves).toHaveLength(1)
  map.dispose()
})

test('a new favourite is shown at once, wherever it was chosen; a closed map ignores it', async () => {
  const map = await openedMap()
  await favoriteChanged.run({pinCode: 3, isFavorite: true})
  expect(map.stations?.filter(({isFavorite}) => isFavorite).map(({pinCode}) => pinCode)).toEqual([3])
  map.dispose()
  await favoriteChanged.run({pinCode: 4, isFavorite: true})
  // Pin codes equal the indexes here, so this is the station named in the event. It keeps its old
  // state after `dispose`.
  expect(map.stations?.[4]?.isFavorite).toBe(false)
})

test('without a response the map shows the stored stations, if there are any, and says that they are outdated', async () => {
  // The update fails, but the stations can still be read, so the list is filled and marked as
  // outdated.
  data.initDBs.mockResolvedValue('none')
  const map = await openedMap()
  expect([pins(map).length, map.catalogue.hasFailed]).toEqual([25, true])
  data.initDBs.mockResolvedValue('changed')
  data.getFuelStations.mockResolvedValueOnce([station(2, 2)])
  await map.catalogue.load()
  expect([pins(map), map.catalogue.hasFailed]).toEqual([[2], false])
  map.dispose()

  // Two empty answers are queued, so that a second reading of the worlds finds nothing either.
  data.getWorlds.mockResolvedValueOnce([]).mockResolvedValueOnce([])
  const empty = new StationsMap()
  expect(await empty.start()).toBe(false)
  empty.dispose()
})

test("without the user's location no distances are shown", async () => {
  // The records still carry a distance; the map has to leave it out, because the user's place is
  // unknown.
  holder.isAllowed = false
  const map = await openedMap()
  expect([map.list[0]?.distance, map.stationOf('3')?.distance, map.place.state]).toEqual([
    undefined,
    undefined,
    'permissionDenied',
  ])
  map.dispose()
})

test('a user who is located later sees the nearest stations, and not only their street', async () => {
  const map = new StationsMap()
  const moves: object[] = []
  map.camera.obey(move => moves.push(move))
  // Locating the user takes longer than reading the stations.
  const elsewhere = {north: 1, south: 0, east: 1, west: 0}
  // The camera rests on an area that contains neither the user nor the station. The last move must
  // therefore frame both.
  map.camera.rest({centre: {latitude: 0.5, longitude: 0.5}, zoom: 15, bounds: elsewhere})
  data.getFuelStations.mockResolvedValueOnce([station(2, 2)])
  await map.start()
  expect(moves.at(-1)).toMatchObject({around: [home, {pinCode: 2}]})
  map.dispose()
})

test('new charger states do not move the map', async () => {
  let answer: (isAnswered: boolean) => void = () => {}
  // This response is held back until `answer` is called. The stations are then already shown while
  // `start` is still waiting, and the moves of the first display can be dropped before the new
  // states arrive.
  data.refreshChargerStates.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const map = new StationsMap()
  const started = map.start(3)
  await vi.waitFor(() => expect(map.stations).toHaveLength(1))
  const moves: object[] = []
  map.camera.obey(move => moves.push(move))
  moves.length = 0
  answer(true)
  await started
  expect(moves).toEqual([])
  map.dispose()
})

test('outdated chargers are marked until the next response', async () => {
  const map = new StationsMap()
  await map.start(3)
  // Queued only after `start`, which requests charger states itself and would use up the answer.
  // The second refresh gets the usual `true` again.
  data.refreshChargerStates.mockResolvedValueOnce(false)
  await map.refreshChargers()
  expect(map.catalogue.hasFailed).toBe(true)
  await map.refreshChargers()
  expect(map.catalogue.hasFailed).toBe(false)
  map.dispose()
})

test('on return, a map service that hangs does not keep other pages from loading their data', async () => {
  // This map is not disposed, so it still takes part in the return below.
  await openedMap()
  data.initDBs.mockReturnValueOnce(new Promise(() => {}))
  const load = vi.fn()
  const stop = afterAbsence.add(load)
  // Not awaited, because the promise that never settles may keep the run from ending. What counts
  // is that `load` is called nevertheless.
  void afterAbsence.run()
  await vi.waitFor(() => expect(load).toHaveBeenCalled())
  stop()
})
