/*
 * Runs the search for a store with a mocked position and station list, and checks how it ends:
 * with a chooser, an opened store, the page for paying at the till, or a message that no store is
 * near. Each test begins a redemption first, because `runAutomatch` returns at once without a
 * campaign. The distance filters are not mocked, so the distances in the cases decide the outcome.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import '@test/mocks'
import {showMessage} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {ask} from '@/design/questions'
import {position} from '@/platform/position'
import {fetchStoreStations, type MapStation} from '@/features/stations'
import {openStore} from '../start/openStore'
import {quickRedemption} from './QuickRedemption'
import {runAutomatch} from './runAutomatch'

// By default a sheet closes without an answer, so no store opens after the chooser.
vi.mock('@/design/questions', () => ({ask: vi.fn(() => ({answered: Promise.resolve()}))}))
vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn()}))
vi.mock('@/platform/position', () => ({position: {find: vi.fn()}, santiago: {}}))
vi.mock('@/session/home', () => ({goToHQ: vi.fn()}))
vi.mock('@/features/stations', () => ({fetchStoreStations: vi.fn()}))
vi.mock('../start/openStore', () => ({openStore: vi.fn()}))

/**
 * The radius of 0.2 km puts a distance of 0.15 inside the store, and 0.25 or 0.3 outside. The
 * store code decides the catalogue code: 123 is expected as `5011233`, and 9 as `50196`.
 */
const store = (distance: number, services: string[], code = 123) =>
  ({code: '9', distance, services, stores: [{code, name: 'Tienda', storeRadiusKm: 0.2}]}) as MapStation

const begin = (businesses: string[] = []) =>
  quickRedemption().begin({kind: 'coupon', id: 'CUP1', businesses}, 'CANJERAPIDO')

beforeEach(() => vi.mocked(position.find).mockResolvedValue({latitude: 0, longitude: 0}))
afterEach(() => void vi.clearAllMocks())

const payAt = (title: string) => () => expect(openRoute).toHaveBeenCalledWith('/tindra/canje-rapido/caja', {title})
const isAsked = () => expect(ask).toHaveBeenCalledOnce()
const isToldOfNoStore = () => expect(showMessage).toHaveBeenCalledOnce()

// The express till takes the coupon because the businesses include `LUMBA`; with `TINDRA` alone
// the sheet appears instead. At 0.25 the station is beyond both the store radius and the 200 m
// limit, although it offers both services.
test.each([
  ['in two stores, the person chooses', [store(0.1, ['67']), store(0.15, ['67'])], [], isAsked],
  ['at a till where the app only pays', [store(0.15, ['2'])], [], payAt('Lumba')],
  ['at the till of an express store', [store(0.15, ['66'])], ['TINDRA', 'LUMBA'], payAt('Tindra Express')],
  ['at a till that does not take the coupon', [store(0.15, ['2'])], ['TINDRA'], isAsked],
  ['too far away', [store(0.25, ['2', '67'])], [], isToldOfNoStore],
  ['where the stations are not known', undefined, [], payAt('Ubicación desconocida')],
] as const)('%s', async (_, stations, businesses, isRight) => {
  begin([...businesses])
  vi.mocked(fetchStoreStations).mockResolvedValue(stations && [...stations])
  await runAutomatch()
  isRight()
  expect(openStore).not.toHaveBeenCalled()
})

test('in exactly one store, that store opens with the coupon', async () => {
  begin()
  vi.mocked(fetchStoreStations).mockResolvedValue([store(0.15, ['67']), store(0.3, ['67'], 9)])
  await runAutomatch()
  const campaign = {kind: 'coupon', id: 'CUP1', businesses: []}
  expect(openStore).toHaveBeenCalledExactlyOnceWith('5011233', {origin: 'CANJERAPIDO', campaign})
})

test('the search ends only once the chosen store is open, so that leaving it leads back to the page of the coupon', async () => {
  begin()
  const [near, chosen] = [store(0.1, ['67']), store(0.15, ['67'], 9)]
  vi.mocked(fetchStoreStations).mockResolvedValue([near, chosen])
  // The answer is the second station, so the test would notice if the first one were opened.
  vi.mocked(ask).mockReturnValueOnce({answered: Promise.resolve(chosen)} as unknown as ReturnType<typeof ask>)
  await runAutomatch()
  expect(openStore).toHaveBeenCalledExactlyOnceWith('50196', expect.anything())
})

test('a location that takes a while is waited for', async () => {
  begin()
  // Gives a position only for a limit above 4000 ms, so a search that stopped after a quick first
  // try would fail here.
  const finding = (withinMs = 0) => Promise.resolve(withinMs > 4000 ? {latitude: 0, longitude: 0} : undefined)
  vi.mocked(position.find).mockImplementation(finding)
  vi.mocked(fetchStoreStations).mockResolvedValue([store(0.15, ['67'])])
  await runAutomatch()
  expect(openStore).toHaveBeenCalledOnce()
})

test('without a location no store is near', async () => {
  begin()
  vi.mocked(position.find).mockResolvedValue(undefined)
  vi.mocked(fetchStoreStations).mockResolvedValue([store(0, ['67'])])
  await runAutomatch()
  isToldOfNoStore()
})
