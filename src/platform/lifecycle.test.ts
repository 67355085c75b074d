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

test('afterAbsence runs when the user returns after a load of fuel, not after a glance at another app, unless they have set the clock back', async () => {
  await become('paused')
  vi.advanceTimersByTime(20_000)
  await become('resumed')
  expect(refresh).not.toHaveBeenCalled()

  await become('paused')
  vi.advanceTimersByTime(90_000)
  await become('resumed')
  // A system dialog covers the app for a moment.
  await become('inactive')
  await become('resumed')
  expect(refresh).toHaveBeenCalledOnce()

  await become('paused')
  vi.setSystemTime(Date.now() - 3_600_000)
  await become('resumed')
  expect(refresh).toHaveBeenCalledTimes(2)
})
