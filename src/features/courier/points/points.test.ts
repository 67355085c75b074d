/*
 * Tests the points feature from storage to list, with an in-memory SQLite database and a mocked
 * request for the catalogue. The storage tests share that database and the stored preferences, so
 * each first writes the points it needs. The tests of `PointsMap` pass in their own functions for
 * finding and syncing, and touch neither.
 */
import Database from 'better-sqlite3'
import {expect, test, vi} from 'vitest'
import {memoryDatabase} from '@test/database'
import {position, santiago} from '@/platform/position'
import {preferences} from '@/platform/preferences'
import type {NimboPoint} from './nimboPoint'
import {lastCarrierPickup, openingHours} from './openingHours'
import {PointsMap} from './PointsMap'
import {fetchNimboMap} from './pointsApi'
import {syncNimboPoints} from './syncNimboPoints'

const file = new Database(':memory:')
// Vitest hoists this call above the imports, before `file` exists. That works because `file` is
// only read when the database is opened.
vi.mock('@/platform/storage/database', () => ({openDatabase: async () => memoryDatabase(file)}))
// Any kind but `answer` makes the sync return `false` without storing anything, so the first test
// sees just the versions that were requested.
vi.mock('./pointsApi', () => ({fetchNimboMap: vi.fn(async () => ({kind: 'lost'}))}))
const {findPointsFrom, replacePoints} = await import('./pointsFile')

const here = {latitude: -33.44, longitude: -70.65}
/**
 * One kilometre in degrees of latitude.
 */
const kilometre = 1 / 111.32

/**
 * Builds a point `km` kilometres due north of `here`. Its `distance` of 0 is a placeholder that a
 * query or a test has to replace.
 */
const point = (id: string, km: number, code = 24, estado = true): NimboPoint => ({
  id,
  name: id,
  typeId: 1,
  typeName: 'Punto',
  services: [{nombre: 'Servicio', estado, id: code}],
  address: '',
  regionName: '',
  regionId: 13,
  communeName: '',
  communeId: 1,
  latitude: here.latitude + km * kilometre,
  longitude: here.longitude,
  fullTime: false,
  distance: 0,
})

// The emptied table makes the first request ask for version 0 although 7 is stored. Once a point
// is there again, the stored 7 is used.
test('a phone that has lost its points requests all of them, whichever version it had stored', async () => {
  await preferences.write('kNimboMapVersion', '7')
  await replacePoints([point('lost', 1)])
  file.exec('DELETE FROM nimboPoints')
  await syncNimboPoints()
  await replacePoints([point('near', 1)])
  await syncNimboPoints()
  expect(vi.mocked(fetchNimboMap).mock.calls).toEqual([['0'], ['7']])
})

test('points are sorted by their distance from the given place; a repeated one counts once, and an empty catalogue removes none', async () => {
  await replacePoints([point('far', 8), point('near', 1), point('near', 1)])
  await replacePoints([])
  const found = await findPointsFrom(here)
  expect(found.map(({id, distance}) => [id, Math.round(distance)])).toEqual([
    ['near', 1],
    ['far', 8],
  ])
  // The service list and the boolean come back in their own types, not as stored JSON or a number.
  expect(found[0]).toMatchObject({services: [{id: 24, estado: true}], fullTime: false})
  // Seen from 9 km north, `far` is 1 km away and `near` 8 km, so the order turns round.
  const [first] = await findPointsFrom({...here, latitude: here.latitude + 9 * kilometre})
  expect(first?.id).toBe('far')
})

test('the list contains the nearest points with the wanted service, and begins with the chosen point at any distance', async () => {
  // Eleven points from 0 to 5 km offer service 24, one more than the list holds.
  const points = [
    ...Array.from({length: 11}, (_, index) => point(`p${index}`, index / 2)),
    point('sends', 3, 29),
    point('closed', 1, 29, false),
    point('beyond', 10.5, 29),
    point('within', 10.4, 29),
  ].map(item => ({...item, distance: (item.latitude - here.latitude) / kilometre}))
  // The list takes the first ten in the given order, so the injected points must be sorted
  // already.
  const sorted = points.toSorted((one, other) => one.distance - other.distance)
  const map = new PointsMap(
    async () => sorted,
    async () => true,
  )
  await map.load()
  expect(map.nearest).toHaveLength(10)
  map.chooseService(29)
  // `closed` has its service switched off. 10.4 rounds to 10 and stays, 10.5 rounds to 11 and is
  // dropped.
  expect(map.nearest.map(({id}) => id)).toEqual(['sends', 'within'])
  map.select(sorted.find(({id}) => id === 'beyond')!)
  // Distances now count from the chosen point: 0 for itself, 0.1 for `within` and 7.5 for `sends`.
  expect(map.nearest.map(({id}) => id)).toEqual(['beyond', 'within', 'sends'])
  map.chooseService(24)
  // The chosen point doesn't offer service 24, so it is appended after the near ones and keeps its
  // marker.
  expect([map.nearest.at(-1)?.id, map.markers.some(({id}) => id === 'beyond')]).toEqual(['beyond', true])
  map.place.clearSearch()
  expect([map.selected, map.nearest.some(({id}) => id === 'beyond')]).toEqual([undefined, false])
})

test('a newer catalogue does not move the map, which the user may have dragged meanwhile', async () => {
  vi.spyOn(position, 'isAllowed').mockResolvedValue(false)
  // Replaced by the promise's `resolve`, which keeps the sync pending until the test answers it.
  let answer = (_isUpToDate: boolean) => {}
  const map = new PointsMap(
    async () => [point('near', 1)],
    () => new Promise(resolve => (answer = resolve)),
  )
  const moves: unknown[] = []
  map.camera.obey(move => moves.push(move))
  const opening = map.start()
  // `start` loads the stored points before the catalogue, so the single move so far comes from
  // them.
  await vi.waitFor(() => expect(map.catalogue.isLoading).toBe(true))
  expect(moves).toHaveLength(1)
  const {latitude, longitude} = santiago
  const bounds = {north: latitude + 0.02, south: latitude - 0.01, east: longitude + 0.02, west: longitude - 0.01}
  // Stands for a drag by the user while the request is still running.
  map.camera.rest({centre: {latitude: latitude + 0.005, longitude}, zoom: 15, bounds})
  answer(true)
  await opening
  expect(moves).toHaveLength(1)
})

test('opening hours fit on three lines, and the last pickup is that of today', () => {
  const day = {startTime: '09:00', endTime: '18:00'}
  // Six opening days leave Sunday without an entry, which reads as closed. Five pickup days end on
  // Friday, index 4, so the Friday below finds an hour and the Saturday, index 5, none.
  const schedule = {fullTime: false, horarioAtencion: Array(6).fill(day), horarioCorte: Array(5).fill({hour: '17:00'})}
  expect(openingHours(schedule)).toEqual(['Lun - Vie 09:00-18:00', 'Sab 09:00-18:00', 'Dom Cerrado'])
  expect(lastCarrierPickup(schedule, new Date(2025, 11, 26))).toBe('17:00')
  expect(lastCarrierPickup(schedule, new Date(2025, 11, 27))).toBeUndefined()
})
