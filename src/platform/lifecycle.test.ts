import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {afterAbsence, afterLifecycleChange, type LifecycleState} from './lifecycle'

const refresh = vi.fn()
let stop: () => void
const become = (state: LifecycleState) => afterLifecycleChange.run(state)

beforeEach(() => {
  vi.useFakeTimers()
  stop = afterAbsence.add(refresh)
})
afterEach(() => {
  stop()
  vi.useRealTimers()
})

test('things are fetched anew for who comes back in the morning, not for who has looked away', async () => {
  await become('paused')
  vi.advanceTimersByTime(60_000)
  await become('resumed')
  expect(refresh).not.toHaveBeenCalled()

  await become('paused')
  vi.advanceTimersByTime(8 * 3600_000)
  await become('resumed')
  // A notice that is drawn over the app and goes again.
  await become('inactive')
  await become('resumed')
  expect(refresh).toHaveBeenCalledOnce()
})
