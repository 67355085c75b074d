import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {afterAbsence, afterLifecycleChange, afterShortAbsence, type LifecycleState} from './lifecycle'

const runs: string[] = []
let stops: (() => void)[]
const become = (state: LifecycleState) => afterLifecycleChange.run(state)

beforeEach(() => {
  vi.useFakeTimers()
  runs.length = 0
  stops = [afterShortAbsence.add(() => void runs.push('short')), afterAbsence.add(() => void runs.push('long'))]
})
afterEach(() => {
  for (const stop of stops) stop()
  vi.useRealTimers()
})

test.each([
  ['a glance at another app', 20_000, []],
  ['a refuelling', 90_000, ['short']],
  ['a coffee', 300_000, ['short', 'long']],
  ['setting the clock back', -3_600_000, ['short', 'long']],
])('after %s the app updates what may have changed since', async (_, ms, expected) => {
  await become('paused')
  vi.setSystemTime(Date.now() + ms)
  await become('resumed')
  // A system dialog covers the app for a moment.
  await become('inactive')
  await become('resumed')
  expect(runs).toEqual(expected)
})
