/*
 * Tests which home the store takes as the current one and when it requests figures, with the API
 * mocked and the clock under the test's control. Each test creates its own store, so figures and
 * polling do not carry over, while the calls recorded by the shared mocks are cleared after each
 * test.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {getCurrentDayData, getLocations, type DayData} from './homeEnergyApi'
import {HomeEnergyStore} from './HomeEnergyStore'
import {readSiteRecord, toSite} from './siteRecords'

vi.mock('./homeEnergyApi', () => ({getCurrentDayData: vi.fn(), getLocations: vi.fn()}))

const home = (id: string, is_favorite = false) => toSite(readSiteRecord({id, is_favorite}))
const lost = {kind: 'lost'} as const
const answer = <Data>(data: Data) => ({kind: 'answer', data}) as const
/**
 * Only a fragment of a day's data, which is enough because the tests just check that this same
 * object comes back.
 */
const figures = {flows: {solar: -1}} as DayData

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('the first favourite is the current home, or otherwise the first home; a lost response removes none', async () => {
  const store = new HomeEnergyStore()
  // After a failed first request a user with a home must not see the onboarding.
  vi.mocked(getLocations).mockResolvedValueOnce(lost)
  await store.homes.load()
  expect([store.locations, store.homes.hasFailed]).toEqual([undefined, true])
  vi.mocked(getLocations).mockResolvedValueOnce(answer([home('a'), home('b', true), home('c', true)]))
  await store.homes.load()
  expect(store.currentLocation?.id).toBe('b')
  vi.mocked(getLocations).mockResolvedValue(lost)
  await store.homes.load()
  expect(store.currentLocation?.id).toBe('b')
  store.homes.set([home('a'), home('c')])
  expect(store.currentLocation?.id).toBe('a')
})

test('figures are requested every five minutes, however often the page is opened, and sooner after a failure', async () => {
  const store = new HomeEnergyStore()
  store.homes.set([home('a')])
  const asked = () => vi.mocked(getCurrentDayData).mock.calls.length
  vi.mocked(getCurrentDayData).mockResolvedValueOnce(answer(figures)).mockResolvedValue(lost)
  store.startRefresh()
  // The first check runs at once and gets an answer. Three minutes later that answer is still
  // within the five-minute limit, so neither the 30-second checks nor the second start ask again.
  await vi.advanceTimersByTimeAsync(3 * 60_000)
  store.startRefresh()
  await vi.advanceTimersByTimeAsync(0)
  expect(asked()).toBe(1)

  // Now the figures are exactly five minutes old, which no longer counts as fresh. The second
  // request fails, and the earlier figures stay beside the failure.
  await vi.advanceTimersByTimeAsync(2 * 60_000)
  expect([asked(), store.day, store.failure]).toEqual([2, figures, lost])
  vi.mocked(getCurrentDayData).mockResolvedValue(answer(figures))
  // A failure makes the next 30-second check ask again, instead of after another five minutes.
  await vi.advanceTimersByTimeAsync(30_000)
  expect([asked(), store.failure]).toEqual([3, undefined])

  store.stopRefresh()
  await vi.advanceTimersByTimeAsync(60 * 60_000)
  expect(asked()).toBe(3)
})

test('the figures are those of the current home, also when another one has become the favourite', async () => {
  const store = new HomeEnergyStore()
  store.homes.set([home('a', true), home('b')])
  vi.mocked(getCurrentDayData).mockResolvedValueOnce(answer(figures)).mockResolvedValue(lost)
  await store.refreshIfDue()
  expect(store.day).toBe(figures)
  // The figures of `a` were only just loaded, yet they are dropped because they belong to another
  // home. The request for `b` fails, so `day` stays empty rather than showing the figures of `a`.
  store.homes.set([home('a'), home('b', true)])
  await store.refreshIfDue()
  expect(vi.mocked(getCurrentDayData).mock.calls).toEqual([['a'], ['b']])
  expect(store.day).toBeUndefined()
})
