/*
 * Checks that the list and the opened shipments of a `TrackingStore` stay in step while requests
 * fail, overlap or arrive late. The API module is mocked, so each test decides what the back end
 * answers and when. Tests of the store alone create a new one, while those that call
 * `changeShipment` or `toggleFavourite` load the shared store from `tracking()`, because these
 * functions are not handed a store. Most of the expectations compare the list with the shipment's
 * own page, as both hold a copy.
 */
import {afterEach, expect, test, vi} from 'vitest'
import type {Answer} from '@/network/operation'
import {showCourierNotice} from '../courierNotice'
import type {TrackedShipment} from './trackedShipment'
import {fetchTrackingOrder, fetchTrackingOrders, updateTrackingOrder} from './trackingApi'
import {changeShipment, toggleFavourite} from './trackingChanges'
import {tracking, TrackingStore} from './TrackingStore'

// Vitest moves these calls above the imports, so the store and the change functions get the mocks
// as well.
vi.mock('./trackingApi')
vi.mock('../courierNotice', () => ({showCourierNotice: vi.fn()}))

// Forgets the recorded calls, which some tests count. Answers set with `mockResolvedValue` or
// `mockImplementation` are not removed by this, so a test must set the ones it depends on.
afterEach(() => void vi.clearAllMocks())

const choices = {alias: 'Polera', isFavorite: false, wantPush: true, wantSms: false, wantMail: false}
/**
 * `more` is spread last, so an explicit `undefined` there makes a setting unknown.
 */
const shipment = (orderId: string, more: Partial<TrackedShipment> = {}) =>
  ({orderId, ...choices, delivered: false, visible: true, states: [], ...more}) as TrackedShipment

const listed = (...shipments: TrackedShipment[]): Answer<TrackedShipment[]> => ({kind: 'answer', data: shipments})

/**
 * The answer is used up by this one load; a later load needs an answer of its own.
 */
async function storeWith(shipments: TrackedShipment[], store = new TrackingStore()) {
  vi.mocked(fetchTrackingOrders).mockResolvedValueOnce(listed(...shipments))
  await store.shipments.load()
  return store
}
const ids = (store: TrackingStore) => store.listed.map(({orderId}) => orderId)

test('a failed refresh keeps the list, and an opened shipment shows the age of that list', async () => {
  const store = await storeWith([shipment('1'), shipment('2', {delivered: true})])
  vi.mocked(fetchTrackingOrders).mockResolvedValueOnce({kind: 'lost'})
  expect(await store.shipments.load()).toBe(false)
  expect(ids(store)).toEqual(['1', '2'])
  store.chooseTab('current')
  expect(ids(store)).toEqual(['1'])
  const {answeredAt} = store.shipments
  // `find` searches the whole list, so it still returns "2", which the current tab hides. Passing
  // the list's time keeps old data from looking fresh.
  store.show(store.find('2')!, answeredAt)
  expect([store.shipment('2').answeredAt, store.shipments.answeredAt]).toEqual([answeredAt, answeredAt])
})

test('a shipment that is opened on top of another one does not change it', async () => {
  const store = new TrackingStore()
  store.show(shipment('1'))
  store.show(shipment('2'))
  vi.mocked(fetchTrackingOrder).mockImplementation(async number => ({kind: 'answer', data: shipment(number)}))
  await Promise.all([store.shipment('1').load(), store.shipment('2').load()])
  // The list was never loaded, so this reaches only the opened page of "2".
  store.take(shipment('2', {isFavorite: true}))
  expect([store.shipment('1').value, store.shipment('2').value]).toMatchObject([
    {orderId: '1', isFavorite: false},
    {orderId: '2', isFavorite: true},
  ])
})

test('the star changes at once, and changes back with a message when it was refused', async () => {
  const store = await storeWith([shipment('1')], tracking())
  store.show(store.listed[0]!)
  const opened = store.shipment('1')
  vi.mocked(fetchTrackingOrders).mockResolvedValue(listed(shipment('1')))
  vi.mocked(fetchTrackingOrder).mockResolvedValue({kind: 'answer', data: shipment('1')})
  vi.mocked(updateTrackingOrder).mockResolvedValueOnce({kind: 'refused', message: 'Ya no', code: '409', details: {}})
  // Not awaited yet: the next line must see the star before the refusal has arrived.
  const saving = toggleFavourite(opened.value!)
  expect(opened.value).toMatchObject({isFavorite: true})
  await saving
  expect(opened.value).toMatchObject({isFavorite: false})
  expect(store.listed[0]).toMatchObject({isFavorite: false})
  expect(showCourierNotice).toHaveBeenCalledExactlyOnceWith('Ya no')
})

test('a change keeps what another phone has changed since the list was loaded', async () => {
  const store = await storeWith([shipment('1')], tracking())
  const latest = shipment('1', {alias: 'Zapatos', wantPush: false})
  vi.mocked(fetchTrackingOrder).mockResolvedValue({kind: 'answer', data: latest})
  vi.mocked(updateTrackingOrder).mockImplementation(async data => ({kind: 'answer', data}))
  // The alias equals the one in the loaded list, so only `wantSms` is a real change. The request
  // must therefore carry "Zapatos" and `wantPush: false` from the latest record.
  await changeShipment(store.listed[0]!, {alias: 'Polera', wantSms: true})
  expect(updateTrackingOrder).toHaveBeenCalledExactlyOnceWith({...latest, wantSms: true})
  expect(store.listed[0]).toMatchObject({alias: 'Zapatos', wantSms: true})
})

// The last column is the number of updates sent. With 1 there is no notice, with 0 there is one
// (`1 - updates`), and the function returns `false`.
test.each([
  ['sends settings that the list had left out', {wantPush: true}, 1],
  ['can be saved without an alias', {wantPush: true, alias: undefined}, 1],
  ['is not sent while these settings are unknown', {wantPush: undefined}, 0],
])('the star %s', async (_, latest, updates) => {
  const store = await storeWith([shipment('1', {wantPush: undefined})], tracking())
  vi.mocked(fetchTrackingOrder).mockResolvedValue({kind: 'answer', data: shipment('1', latest)})
  vi.mocked(updateTrackingOrder).mockImplementation(async data => ({kind: 'answer', data}))
  expect(await toggleFavourite(store.listed[0]!)).toBe(updates > 0)
  const sent = vi.mocked(updateTrackingOrder).mock.calls
  expect(sent).toEqual(Array(updates).fill([expect.objectContaining({wantPush: true, isFavorite: true})]))
  expect(showCourierNotice).toHaveBeenCalledTimes(1 - updates)
})

test('a response to a request from before a change does not undo it', async () => {
  const store = await storeWith([shipment('1'), shipment('2')])
  // A promise runs its callback at once, so `answer` is set as soon as the mock is prepared, and
  // the test can hold the response back.
  let answer: ((outcome: Answer<TrackedShipment[]>) => void) | undefined
  vi.mocked(fetchTrackingOrders)
    .mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
    .mockResolvedValueOnce(listed(shipment('2')))
  const loading = store.shipments.load()
  // Built before the removal, so this late response still contains "1".
  const before = listed(...store.listed)
  store.take(shipment('1', {visible: false}))
  answer?.(before)
  await loading
  expect(ids(store)).toEqual(['2'])
})

test('an older response for an opened shipment does not undo its new alias in the list, even if the next request fails', async () => {
  const store = await storeWith([shipment('1')])
  const opened = store.show(store.listed[0]!)
  let answer: ((outcome: Answer<TrackedShipment>) => void) | undefined
  vi.mocked(fetchTrackingOrder)
    .mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
    .mockResolvedValueOnce({kind: 'lost'})
  const loading = opened.load()
  // Puts a new object into the list while the request is under way. The store then finds another
  // object than at the start and keeps the late response out of the list.
  store.take(shipment('1', {alias: 'Regalo'}))
  answer?.({kind: 'answer', data: shipment('1')})
  await loading
  expect([opened.value, store.listed[0]]).toMatchObject([{alias: 'Regalo'}, {alias: 'Regalo'}])
})

test.each([
  ['saved', true],
  ['refused', false],
])('a new alias stays when the star, which was tapped before, is %s later', async (_, isSaved) => {
  const store = await storeWith([shipment('1')], tracking())
  // Plays the back end's record. The fetch mocks read it on each call, so a refresh returns
  // whatever was saved last.
  let saved = store.show(store.listed[0]!).value!
  vi.mocked(fetchTrackingOrders).mockImplementation(async () => listed(saved))
  vi.mocked(fetchTrackingOrder).mockImplementation(async () => ({kind: 'answer', data: saved}))
  let arrive: (() => void) | undefined
  const save = async (data: TrackedShipment): Promise<Answer<TrackedShipment>> => {
    saved = data
    return {kind: 'answer', data}
  }
  vi.mocked(updateTrackingOrder)
    .mockImplementationOnce(async data => {
      await new Promise<void>(resolve => (arrive = resolve))
      return isSaved ? save(data) : {kind: 'refused', message: 'Ya no', code: '409', details: {}}
    })
    .mockImplementation(save)
  const starring = toggleFavourite(saved)
  // Waits until the star's update is really under way; otherwise the renaming would not overlap
  // with it.
  await vi.waitFor(() => expect(arrive).toBeDefined())
  const renaming = changeShipment(store.shipment('1').value!, {alias: 'Regalo'})
  arrive?.()
  await Promise.all([starring, renaming])
  // A refusal takes back the star alone: the alias is "Regalo" in both cases.
  const expected = {alias: 'Regalo', isFavorite: isSaved}
  expect([saved, store.shipment('1').value, store.listed[0]]).toMatchObject([expected, expected, expected])
})

test('a removed shipment leaves the list; one that is added again comes first, and only once', async () => {
  const store = await storeWith([shipment('1'), shipment('2')])
  const [first, second] = store.listed as [TrackedShipment, TrackedShipment]
  store.take({...first, visible: false})
  expect(ids(store)).toEqual(['2'])
  // The list goes from "2" to "1", "2". Adding "2", which is still there, moves it to the front
  // without a second copy.
  store.add(first)
  store.add(second)
  expect(ids(store)).toEqual(['2', '1'])
})
