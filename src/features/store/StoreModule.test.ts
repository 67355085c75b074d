import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openRoutes} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {fetchInAppMessages} from '@/session/inbox/inboxApi'
import {dropUser} from '@/session/perUser'
import {storeModule} from './StoreModule'

vi.mock('@/session/inbox/inboxApi', () => ({fetchInAppMessages: vi.fn(async () => {})}))

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(openRoutes).mockReturnValue([{key: '', name: '/tindra'}])
  userDataState.current.evaluaciones = [{nota: 7, descripcion: '', opciones: []}]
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
