/*
 * Exercises DestinationMap with substitute request functions passed as its second constructor
 * argument wherever a test needs answers. The first test keeps the resolvers of open price
 * requests and settles them in a chosen order, which makes races between choices repeatable. The
 * others cover the marker of a searched place, the moves of the camera and the one-line text of
 * opening hours.
 */
import {expect, test, vi} from 'vitest'
import {showCourierNotice} from '../../courierNotice'
import type {NimboPoint} from '../../points/nimboPoint'
import type {NimboPointDetail} from '../../points/pointsApi'
import type {ShipmentQuote} from '../quotesApi'
import type {ShipmentDraft} from '../ShipmentDraft'
import {DestinationMap, hoursSummary} from './DestinationMap'

vi.mock('@/platform/storage/database', () => ({openDatabase: vi.fn()}))
vi.mock('../../courierApi', () => ({}))
// A mock function, so that the test can count the notices about refused destinations.
vi.mock('../../courierNotice', () => ({showCourierNotice: vi.fn()}))

const point = (id: string) => ({id, latitude: 0, longitude: 0}) as NimboPoint
/**
 * A point needs hours as well as a price before canContinue is true. These details give it "24/7",
 * so the price alone decides in the first test.
 */
const horarios = {fullTime: true, horarioAtencion: [], horarioCorte: []}
const draft = {bag: {size: 'S'}, origin: {idNimbo: 'B1'}, place: {latitude: 0, longitude: 0}}

test('the price of the latest choice counts; a place to which nothing can be sent can’t be chosen', async () => {
  // Resolvers of the price requests by destination, here the id of a point. A new request for the
  // same id replaces the earlier resolver.
  const answers = new Map<unknown, (answer: object) => void>()
  const map = new DestinationMap(draft as unknown as ShipmentDraft, {
    fetchShipmentQuote: (_size, _origin, to) => new Promise(answer => answers.set(to, answer as never)),
    fetchNimboPointDetail: async () => ({kind: 'answer', data: {horarios} as unknown as NimboPointDetail}),
    findPointsFrom: async () => [],
    syncNimboPoints: async () => true,
  })
  const price = (total: number) => ({kind: 'answer', data: {total} as ShipmentQuote})
  const choices = [map.choosePoint(point('far')), map.choosePoint(point('near'))]
  // The point chosen last is answered first. The late 99 for "far" must not replace its 10.
  answers.get('near')!(price(10))
  await choices[1]
  answers.get('far')!(price(99))
  await choices[0]
  expect([map.quote?.total, map.canContinue]).toEqual([10, true])

  const closed = map.choosePoint(point('closed'))
  answers.get('closed')!({kind: 'refused', code: '404'})
  await closed
  expect([map.canContinue, map.unavailable]).toEqual([false, ['closed']])
  expect(showCourierNotice).toHaveBeenCalledOnce()
  // When the user returns, its price is requested again.
  const later = map.freshen()
  // This request comes from freshen, as choosePoint returns at once for an id in unavailable. The
  // price takes "closed" off that list.
  answers.get('closed')!(price(10))
  await later
  expect([map.canContinue, map.unavailable]).toEqual([true, []])

  // A refusal that arrives after the next choice says nothing about that one.
  const full = map.choosePoint(point('full'))
  const next = map.choosePoint(point('near'))
  answers.get('full')!({kind: 'refused', code: '404'})
  answers.get('near')!(price(10))
  await Promise.all([full, next])
  expect([map.canContinue, map.unavailable]).toEqual([true, ['full']])
  // Still the one notice for "closed": by the time "full" was refused, "near" was the choice, so
  // "full" was just added to the list.
  expect(showCourierNotice).toHaveBeenCalledOnce()

  // Without a response the point stays chosen, and its price can be requested again.
  const lost = map.choosePoint(point('near'))
  answers.get('near')!({kind: 'lost'})
  await lost
  expect([map.offer.hasFailed, map.canContinue]).toEqual([true, false])
  const again = map.offer.load()
  answers.get('near')!(price(10))
  await again
  expect([map.offer.hasFailed, map.canContinue]).toEqual([false, true])
})

test('the place that the user has searched for is marked until they choose a point near it', () => {
  const map = new DestinationMap({...draft, delivery: 'nimboPoint'} as unknown as ShipmentDraft)
  expect(map.searched).toMatchObject([{...draft.place, label: 'Lugar buscado'}])
  // Set directly, which requests no price: searched depends on the choice and the kind of delivery
  // alone.
  map.choice = point('near')
  expect(map.searched).toEqual([])
  map.choice = undefined
  expect(map.searched).toHaveLength(1)
})

test('the first catalogue does not move a map that the user has dragged away, but a search does', async () => {
  let points: NimboPoint[] = []
  const map = new DestinationMap(draft as unknown as ShipmentDraft, {
    fetchShipmentQuote: vi.fn(),
    fetchNimboPointDetail: vi.fn(),
    findPointsFrom: async () => points,
    syncNimboPoints: async () => {
      // The stored list is no longer empty, so load does not stop early, but its filter drops a
      // point without services. That leaves an empty list instead of undefined.
      points = [{...point('near'), services: []}]
      return true
    },
  })
  const move = vi.fn()
  map.camera.obey(move)
  // The visible area starts at 0.5 and the draft's place lies at 0, so the camera does not show it
  // and load must not move the map.
  map.camera.rest({centre: {latitude: 1, longitude: 1}, zoom: 15, bounds: {north: 2, south: 0.5, east: 2, west: 0.5}})
  await map.start()
  expect([map.points?.length, move.mock.calls.length]).toEqual([0, 0])
  await map.lookAround()
  expect(move).toHaveBeenCalledOnce()
})

test('opening hours fit on one line', () => {
  const day = {startTime: '09:00', endTime: '18:00'}
  // Six entries cover Monday to Saturday, and the missing seventh becomes "Dom Cerrado".
  const week = {...horarios, fullTime: false, horarioAtencion: Array(6).fill(day)}
  expect(hoursSummary(week)).toBe('Lun a Vie 09:00-18:00 Sab 09:00-18:00 Dom Cerrado')
  expect([hoursSummary(horarios), hoursSummary({...week, horarioAtencion: []})]).toEqual(['24/7', ''])
})
