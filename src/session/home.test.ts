/*
 * Checks when features start after the user reaches home, and which pages stay open on the way.
 * The page name and the back end's response are mocked, and `start` is registered on
 * `afterHomeReached` to count the starts. Fake timers drive the repeated requests for the record,
 * so time passes only when a test advances it.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {currentPageName, returnToRoute} from '@/design/navigation'
import {signedJsonPost, type ApiResponse} from '@/network/apiClient'
import {afterShortAbsence} from '@/platform/lifecycle'
import {userDataState} from './appState'
import {afterHomeReached, leaveService, returnHome} from './home'
import {emptyUserData} from './userData'

vi.mock('@/design/navigation', () => ({returnToRoute: vi.fn(), closeService: vi.fn(), currentPageName: vi.fn()}))
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/platform/services/sinks', () => ({sendToSink: vi.fn(async () => {})}))

const post = vi.mocked(signedJsonPost)
const data = {...emptyUserData(), usuario: {nombre: 'Ana', rut: '156428175', estadoBilletera: 0}}
const online = {hasError: false, statusCode: 200, jsonResponse: {statusCode: '200', data} as object} as ApiResponse
const offline = {hasError: true, statusCode: -1} as ApiResponse
const start = vi.fn()
let stop = () => {}

beforeEach(async () => {
  vi.useFakeTimers()
  vi.mocked(currentPageName).mockReturnValue('/hq')
  post.mockResolvedValue(online)
  // This visit confirms the session, without which `catchUp` returns at once. It comes before
  // `start` is added, so its own arrival at home is not counted.
  await returnHome()
  stop = afterHomeReached.add(start)
})
afterEach(() => {
  stop()
  vi.useRealTimers()
  vi.resetAllMocks()
  userDataState.forget()
})

// The first case fails in `updateHome`, which hands over to `catchUp`; the second enters `catchUp`
// directly. Both keep asking during the first 20 seconds, and the features start once a response
// arrives in the next 20.
test.each([
  ['returned home', returnHome],
  ['came back to the app', () => afterShortAbsence.run()],
])('features start at home as soon as the connection is back, if the user %s offline', async (_, arrive) => {
  post.mockResolvedValue(offline)
  await arrive()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(start).not.toHaveBeenCalled()
  post.mockResolvedValue(online)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(start).toHaveBeenCalledOnce()
})

test('a user who leaves a service for home finds the PIN page or dialog over it still open', async () => {
  // The setup has already called `returnToRoute` through `returnHome`, so that call has to be
  // cleared first.
  vi.mocked(returnToRoute).mockClear()
  await leaveService()
  expect(returnToRoute).not.toHaveBeenCalled()
  expect(start).toHaveBeenCalledOnce()
})

test('a user who leaves a store for the map finds their new points when they go on to home', async () => {
  vi.mocked(currentPageName).mockReturnValue('/map')
  post.mockResolvedValue({...online, jsonResponse: {statusCode: '200', data: {...data, saldoPuntosOrvel: 250}}})
  await leaveService()
  // Away from home, `leaveService` does not wait for the record, so the timers have to advance
  // before the points can be checked. The features do not start, because the current page is still
  // the map.
  await vi.advanceTimersByTimeAsync(100)
  expect(userDataState.current.saldoPuntosOrvel).toBe(250)
  expect(start).not.toHaveBeenCalled()
})
