/*
 * Tests the real `mapBloc` with four invented stations and replacements for the position, the
 * preferences and other surroundings. `openedMap` starts a bloc and records its camera moves, so
 * the tests can compare the list, the pins and the part of the map that is shown.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import type {CameraMove} from '@/design/map/MapCamera'
import {dropUser} from '@/session/perUser'
import {displayText} from '@/values/records'
import type {MapStation} from './mapStations'

const here = {latitude: -33.44, longitude: -70.65}
/**
 * Vitest moves `vi.mock` above the imports. `stored` is hoisted too, so that the replaced
 * preferences can use it however early they are loaded.
 */
const stored = vi.hoisted(() => new Map<string, string>())
vi.mock('@/features/ev', () => ({introduceCharging: vi.fn()}))
vi.mock('./events', () => ({logAmbrelMapEvent: vi.fn()}))
vi.mock('@/session/remoteSettings', () => ({appRemoteSettings: {evOnMap: true}}))
vi.mock('@/platform/preferences', () => ({
  preferences: {
    read: async (key: string) => stored.get(key),
    write: async (key: string, value: string) => void stored.set(key, value),
    remove: async (key: string) => void stored.delete(key),
  },
}))
vi.mock('@/platform/position', () => ({
  santiago: here,
  position: {isAllowed: async () => true, find: async () => here, follow: () => () => {}},
}))

/** A station at this distance to the north. */
const station = (code: string, km: number, price: number, company: string): MapStation => ({
  code,
  company,
  commune: displayText('Santiago'),
  communeCode: '1',
  regionCode: '13',
  latitude: here.latitude + km / 111.3,
  longitude: here.longitude,
  address: displayText(code),
  prices: [{price, product: 'Gasolina 93'}],
  services: company === 'ORVEL' ? ['67'] : [],
  stores: [],
  isUrbanCharger: false,
  heading: '',
  distance: 0,
})

/**
 * Distance and price give different orders: `near` is the closest but the dearest, and `cheap` is
 * 30 km away. Only the two `ORVEL` stations have service 67, which makes them the ones in the
 * store view.
 */
const stations = [
  station('near', 1, 1300, 'SHELL'),
  station('own', 2, 1200, 'ORVEL'),
  station('cheap', 30, 1100, 'SHELL'),
  station('far', 40, 1250, 'ORVEL'),
]
const fuels = [{code: 1, label: 'Gasolina 93', product: 'Gas 93'}]
const options = {fuels, services: [], stores: [], products: [], types: []}
// Keeps the module's other exports and replaces just the fetching.
vi.mock('./mapStations', async load => ({
  ...(await load<object>()),
  fetchMapStations: async () => ({stations, options}),
}))

/**
 * Imported here and not at the top, so that `here`, which the position mock reads, already has its
 * value.
 */
const {mapBloc} = await import('./MapBloc')
const {forgetStations} = await import('../data')

// The modules are loaded once for all tests, so the saved choices and the user's state must be
// dropped in between.
beforeEach(() => {
  stored.clear()
  dropUser()
})

async function openedMap() {
  const bloc = mapBloc()
  const moves: CameraMove[] = []
  // Connected before `start`, so that moves made while starting are recorded too.
  bloc.camera.obey(move => moves.push(move))
  await bloc.start()
  return {bloc, moves}
}

test('the usual fuel replaces one that is no longer sold, and sorted by price the map still shows near stations', async () => {
  // `Gas 97` is not among the offered fuels, so the saved choice cannot be kept.
  stored.set('kFuelFilter', 'Gas 97').set('kProximityPriceFilter', 'Precio')
  const {bloc, moves} = await openedMap()
  expect(bloc.fuelName).toBe('Gas 93')
  expect(bloc.shown.map(({code}) => code)).toEqual(['cheap', 'own', 'far', 'near'])
  // `cheap` leads the list, yet the camera frames the user and `near`, 1 km away.
  expect(moves.at(-1)).toMatchObject({around: [here, {code: 'near'}]})
})

test('a sign-out forgets the fuel and the order', async () => {
  const {bloc} = await openedMap()
  bloc.setFuel('Gas 97')
  bloc.setSort('Precio')
  await forgetStations()
  expect([...stored]).toEqual([])
})

test('the nearest and the opened station stay visible when the map is zoomed out, and leaving the stores zooms in again', async () => {
  const {bloc, moves} = await openedMap()
  const bounds = {north: -30, south: -40, east: -60, west: -80}
  // All four stations lie within these bounds, so a pin that is missing below is left out because
  // of the zoom.
  void bloc.onCameraIdle({centre: here, zoom: 9, bounds})
  const pins = () => bloc.markers.map(({id}) => id)
  expect(pins()).toEqual(['own', 'far', 'near'])
  bloc.open(stations[2]!)
  expect(pins()).toEqual(['own', 'far', 'near', 'cheap'])

  bloc.selectTab('scanAndGo')
  // This move may come later, so the test waits for it; the return to `all` is checked at once.
  await vi.waitFor(() => expect(moves.at(-1)).toMatchObject({around: [here, {code: 'own'}, {code: 'far'}]}))
  bloc.selectTab('all')
  expect(moves.at(-1)).toMatchObject({around: [here, {code: 'near'}]})
})

test('every filter that leads to the stores marks their tab, so that another tab leads back', async () => {
  const {bloc} = await openedMap()
  for (const code of [65, 67]) {
    bloc.toggleCode(code)
    expect([bloc.isStoreView, bloc.tab]).toEqual([true, 'scanAndGo'])
    // Also resets the view, so the second code starts from `all` again.
    bloc.selectTab('all')
    expect([bloc.isStoreView, bloc.tab]).toEqual([false, 'all'])
  }
})

test('a map of stores that is opened on top of another map does not change it', async () => {
  const {bloc} = await openedMap()
  // `begin` makes a second bloc beside the open one, which must keep its tab and its four
  // stations.
  const ofStores = mapBloc.begin()
  ofStores.showTab('scanAndGo')
  ofStores.listOnly(['own'])
  expect([bloc.tab, bloc.shown.length]).toEqual(['all', 4])
})
