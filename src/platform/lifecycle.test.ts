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

test('afterAbsence runs when the user returns the next morning, not after a minute', async () => {
  await become('paused')
  vi.advanceTimersByTime(60_000)
  await become('resumed')
  expect(refresh).not.toHaveBeenCalled()

  await become('paused')
  vi.advanceTimersByTime(8 * 3600_000)
  await become('resumed')
  // A system dialog covers the app for a moment.
  await become('inactive')
  await become('resumed')
  expect(refresh).toHaveBeenCalledOnce()
})
