import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openRoutes} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {fetchInAppMessages} from '@/session/inbox/inboxApi'
import {dropUser} from '@/session/perUser'
import {displayText} from '@/values/records'
import {storeModule} from './StoreModule'
import {StoreVisit} from './StoreVisit'

vi.mock('@/session/inbox/inboxApi', () => ({fetchInAppMessages: vi.fn(async () => {})}))

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(openRoutes).mockReturnValue([{key: '', name: '/tindra'}])
  userDataState.current.evaluaciones = [{nota: 7, descripcion: displayText(''), opciones: []}]
})

afterEach(() => {
  dropUser()
  vi.useRealTimers()
  vi.clearAllMocks()
  userDataState.forget()
})

const askedWithin = async (ms: number) => {
  vi.mocked(fetchInAppMessages).mockClear()
  await vi.advanceTimersByTimeAsync(ms)
  return vi.mocked(fetchInAppMessages).mock.calls.length
}

test('messages are refreshed while somebody is in a store, however often it was started', async () => {
  expect(storeModule().start()).toBe(true)
  expect(storeModule().start()).toBe(true)
  expect(await askedWithin(90_000)).toBe(3)
  vi.mocked(openRoutes).mockReturnValue([{key: '', name: '/hq'}])
  expect(await askedWithin(90_000)).toBe(0)
})

test('nobody asks any more after a sign-out', async () => {
  storeModule().start()
  dropUser()
  expect(await askedWithin(90_000)).toBe(0)
})

test('no store opens where a purchase could not be rated', async () => {
  userDataState.forget()
  expect(storeModule().start()).toBe(false)
  expect(fetchInAppMessages).not.toHaveBeenCalled()
})

test('a store that a link has opened over itself has one cart', () => {
  const visit = (catalogueId: string, cart: string) => {
    const opened = Object.assign(Object.create(StoreVisit.prototype) as StoreVisit, {catalogueId, cart})
    storeModule().enter(opened)
    return opened
  }
  const [first, other, again] = [visit('1', 'full'), visit('2', 'of another store'), visit('1', 'bought')]
  storeModule().leave(again)
  expect([first.cart, other.cart]).toEqual(['bought', 'of another store'])

  // One that takes the place of the first has what is left of it.
  const anew = visit('1', 'at new prices')
  storeModule().leave(first)
  expect(anew.cart).toBe('at new prices')
})
