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

test('one poll refreshes the messages while a store is open, also when stores were opened several times', async () => {
  expect(storeModule().start()).toBe(true)
  expect(storeModule().start()).toBe(true)
  expect(await askedWithin(90_000)).toBe(3)
  vi.mocked(openRoutes).mockReturnValue([{key: '', name: '/hq'}])
  expect(await askedWithin(90_000)).toBe(0)
})

test('the poll ends at sign-out', async () => {
  storeModule().start()
  dropUser()
  expect(await askedWithin(90_000)).toBe(0)
})

test('stores do not open while the ratings that a user can give are missing', async () => {
  userDataState.forget()
  expect(storeModule().start()).toBe(false)
  expect(fetchInAppMessages).not.toHaveBeenCalled()
})

test('a store that a link has opened on top of itself keeps one cart', () => {
  const visit = (catalogueId: string, cart: string) => {
    const opened = Object.assign(Object.create(StoreVisit.prototype) as StoreVisit, {catalogueId, cart})
    storeModule().enter(opened)
    return opened
  }
  const [first, other, again] = [visit('1', 'full'), visit('2', 'of another store'), visit('1', 'bought')]
  storeModule().leave(again)
  expect([first.cart, other.cart]).toEqual(['bought', 'of another store'])

  // A visit that replaces the first one takes over its cart.
  const anew = visit('1', 'at new prices')
  storeModule().leave(first)
  expect(anew.cart).toBe('at new prices')
})

test('a payment that ends late empties only the carts for which it was made', () => {
  const enter = (...orderIds: string[]) => {
    const visit = {cart: {orderIds}, beginAnew: vi.fn()}
    storeModule().enter(visit as unknown as StoreVisit)
    return visit.beginAnew
  }
  const [restored, other] = [enter('P1', 'P2'), enter('P3')]
  storeModule().endOrder('P1')
  expect([restored, other].map(({mock}) => mock.calls.length)).toEqual([1, 0])
})
