/*
 * Checks with a fake clock and a mocked refresh that only a long absence loads home again. The
 * test runs the lifecycle listeners itself.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {refreshHome} from '../../session/home'
import {afterLifecycleChange, type LifecycleState} from '../../session/lifecycle'
import {followReturns} from './followReturns'

vi.mock('../../session/home', () => ({refreshHome: vi.fn(async () => {})}))

let stop: () => void
const become = (state: LifecycleState) => afterLifecycleChange.run(state)

beforeEach(() => {
  vi.useFakeTimers()
  stop = followReturns(() => {})
})
afterEach(() => {
  // Otherwise the listener would stay registered for later tests.
  stop()
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('home is fetched anew for who comes back in the morning, not for who has looked away', async () => {
  await become('paused')
  vi.advanceTimersByTime(60_000)
  await become('resumed')
  expect(refreshHome).not.toHaveBeenCalled()

  await become('paused')
  vi.advanceTimersByTime(8 * 3600_000)
  await become('resumed')
  // A notice that is drawn over the app and goes again.
  await become('inactive')
  // Without a new 'paused', leftAt is still Infinity, so the absence is -Infinity and no second
  // refresh follows.
  await become('resumed')
  expect(refreshHome).toHaveBeenCalledOnce()
})
