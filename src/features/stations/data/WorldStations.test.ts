/*
 * Follows WorldStations through its life: loading, sorting, measuring from another place, taking
 * in changes and being disposed of. The stations come from stubbed find functions, and the changes
 * are sent through the same events that the class listens to. Most checks compare only the pin
 * codes of the list, in order.
 */
import {expect, test, vi} from 'vitest'
import {chargersUpdated, favoriteChanged} from './changes'
import type {Charger, ConnectorAvailability, ElectroStationRecord, FuelStationRecord} from './stationRecords'
import {WorldStations} from './WorldStations'

// Stands in for the saved filter that WorldStations reads when chargers change. With no products
// chosen, the new summary isn't narrowed to certain connectors.
vi.mock('./index', () => ({getQuickFilterSortPreference: async () => ({products: [], sort: 'Cercanía'})}))

const here = {latitude: -33.44, longitude: -70.65}
/**
 * The pin code also sets the place and the distance, so a lower code is nearer to `here`. Each
 * step is 0.01 degrees of latitude, about 1.11 km.
 */
const station = (pinCode: number) => ({
  pinCode,
  latitude: here.latitude + pinCode / 100,
  longitude: here.longitude,
  distance: pinCode,
  businessCode: 1,
  name: '',
  orientationName: '',
  photos: [],
  displayTab: true,
  outOfService: false,
  isFavorite: false,
  services: [],
})
const fuel = (pinCode: number, ...productPrices: number[]): FuelStationRecord => ({
  ...station(pinCode),
  world: 'gasStation',
  fullTime: true,
  productPrices,
  agreements: [],
})
const chargers = (status: ConnectorAvailability): Charger[] => [
  {chargerId: 'C1', connectors: [{type: 'ccs2', price: 299, status}]},
]
const charging = (pinCode: number, status: ConnectorAvailability, fullTime = true): ElectroStationRecord => ({
  ...station(pinCode),
  world: 'electromobility',
  chargers: chargers(status),
  availability: {status, count: 1},
  schedule: {fullTime, openingHours: []},
})

const codes = (stations: WorldStations) => stations.listed.map(({pinCode}) => pinCode)

test('the list has the nearest stations, the cheapest of them first', async () => {
  // Thirty stations are found, but the list takes the nearest 25, codes 0 to 24. Prices fall with
  // the code, so 24 is the cheapest at 1300 - 24 = 1276, and 3, which has no price, goes last.
  const stations = new WorldStations(async () =>
    Array.from({length: 30}, (_, index) => (index === 3 ? fuel(3) : fuel(index, 1300 - index))),
  )
  await stations.load(here)
  expect(codes(stations).slice(0, 4)).toEqual([0, 1, 2, 3])
  stations.sort = 'Precio'
  expect([codes(stations).length, codes(stations)[0], codes(stations).at(-1)]).toEqual([25, 24, 3])
})

test('where one can charge at once comes first; fresh states change the order', async () => {
  const found = [
    charging(1, 'unavailable'),
    charging(2, 'available', false),
    charging(3, 'inUse'),
    charging(4, 'available'),
  ]
  const stations = new WorldStations(async () => found)
  await stations.load(here)
  stations.sort = 'Disponibilidad'
  // Station 2 is available but has no opening hours, so it ranks behind 3, which is in use but
  // open all day. Once 3 becomes available, it passes 4, which is farther away.
  expect(codes(stations)).toEqual([4, 3, 2, 1])
  await chargersUpdated.run({pinCode: 3, chargers: chargers('available')})
  expect(codes(stations)).toEqual([3, 4, 2, 1])
})

test('with a place looked for, the list tells how far the person has to go', async () => {
  const stations = new WorldStations(async () => [fuel(3), fuel(2), fuel(1)])
  await stations.load({latitude: here.latitude + 0.03, longitude: here.longitude})
  // The stations were loaded around a point 0.03 degrees to the north, where 3 is nearest.
  // Measured from `here` the order turns round, and station 1 is 0.01 degrees away.
  stations.measuredFrom = here
  expect(codes(stations)).toEqual([1, 2, 3])
  expect(stations.listed[0]?.distance).toBeCloseTo(1.11, 1)
})

test('a late answer to an earlier choice changes nothing', async () => {
  const answers: ((stations: FuelStationRecord[]) => void)[] = []
  const stations = new WorldStations(() => new Promise<FuelStationRecord[]>(answer => answers.push(answer)))
  const loads = [stations.load(here), stations.load(here)]
  // The second request is answered first. The answer to the first one arrives afterwards and must
  // not replace station 2.
  answers[1]!([fuel(2)])
  answers[0]!([fuel(1)])
  await Promise.all(loads)
  expect(codes(stations)).toEqual([2])
})

test('a favourite shows until the holder goes', async () => {
  const stations = new WorldStations(async () => [fuel(1)])
  await stations.load(here)
  await favoriteChanged.run({pinCode: 1, isFavorite: true})
  expect(stations.listed[0]?.isFavorite).toBe(true)
  // Disposing removes the listeners, so the next change no longer reaches this list and the
  // favourite keeps its last state.
  stations.dispose()
  await favoriteChanged.run({pinCode: 1, isFavorite: false})
  expect(stations.listed[0]?.isFavorite).toBe(true)
})
