import {afterEach, expect, test, vi} from 'vitest'
import {showCourierNotice} from '../courierNotice'
import type {TrackedShipment} from './trackedShipment'
import {fetchTrackingOrders, updateTrackingOrder} from './trackingApi'
import {TrackingStore} from './TrackingStore'

vi.mock('./trackingApi')
vi.mock('../courierNotice', () => ({showCourierNotice: vi.fn()}))

afterEach(() => void vi.clearAllMocks())

const shipment = (orderId: string, more: Partial<TrackedShipment> = {}) =>
  ({orderId, isFavorite: false, delivered: false, visible: true, states: [], ...more}) as unknown as TrackedShipment

async function storeWith(...shipments: TrackedShipment[]) {
  vi.mocked(fetchTrackingOrders).mockResolvedValueOnce({data: shipments})
  const store = new TrackingStore()
  await store.load()
  return store
}
const ids = (store: TrackingStore) => store.listed.map(({orderId}) => orderId)

test('a failed refresh keeps the list and says so', async () => {
  const store = await storeWith(shipment('1'), shipment('2', {delivered: true}))
  vi.mocked(fetchTrackingOrders).mockResolvedValueOnce({error: {userMessage: '', userMessageSub: '', statusCode: '0'}})
  await store.load()
  expect(ids(store)).toEqual(['1', '2'])
  store.chooseTab('current')
  expect(ids(store)).toEqual(['1'])
  expect(showCourierNotice).toHaveBeenCalledExactlyOnceWith('Hubo un problema al obtener tus seguimientos.')
})

test('the star answers at once, and goes back when it could not be saved', async () => {
  const store = await storeWith(shipment('1'))
  store.show(store.listed[0]!)
  vi.mocked(updateTrackingOrder).mockResolvedValueOnce({})
  const saving = store.toggleFavourite(store.shown!)
  expect(store.shown).toMatchObject({isFavorite: true})
  await saving
  expect(store.shown).toMatchObject({isFavorite: false})
  expect(store.listed[0]).toMatchObject({isFavorite: false})
})

test('an answer that was asked for before a change does not take it back', async () => {
  const store = await storeWith(shipment('1'), shipment('2'))
  const before = {data: store.listed}
  let answer: ((outcome: typeof before) => void) | undefined
  vi.mocked(fetchTrackingOrders)
    .mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
    .mockResolvedValueOnce({data: [shipment('2')]})
  const loading = store.load()
  vi.mocked(updateTrackingOrder).mockResolvedValueOnce({data: shipment('1', {visible: false})})
  await store.stopFollowing(store.listed[0]!)
  answer?.(before)
  await loading
  expect(ids(store)).toEqual(['2'])
})

test('what is no longer followed leaves the list; what is followed anew stands first, and once', async () => {
  const store = await storeWith(shipment('1'), shipment('2'))
  const [first, second] = store.listed as [TrackedShipment, TrackedShipment]
  vi.mocked(updateTrackingOrder).mockResolvedValueOnce({data: {...first, visible: false}})
  await store.stopFollowing(first)
  expect(ids(store)).toEqual(['2'])
  store.add(first)
  store.add(second)
  expect(ids(store)).toEqual(['2', '1'])
})
