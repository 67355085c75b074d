/*
 * Checks the shared countdown with simulated time: its end at zero, its restart, and the function
 * returned by start and stop, which brings the previous countdown back.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {CodeCountdown, startCodeCountdown} from './CodeCountdown'

beforeEach(() => void vi.useFakeTimers())
// All tests share one countdown, so it is stopped after each, while the simulated timers are still
// in place.
afterEach(() => {
  CodeCountdown.stop()
  vi.useRealTimers()
})

test('counts down from the first second to zero and stops there', () => {
  startCodeCountdown(180)
  expect(CodeCountdown.remainingSeconds).toBeUndefined()
  vi.advanceTimersByTime(1000)
  expect(CodeCountdown.timeText).toBe('02:59')
  vi.advanceTimersByTime(500_000)
  expect(CodeCountdown).toMatchObject({remainingSeconds: 0, timeText: '00:00'})
})

test('a second start replaces the first countdown', () => {
  startCodeCountdown(10)
  vi.advanceTimersByTime(4000)
  startCodeCountdown(100)
  vi.advanceTimersByTime(2000)
  expect(CodeCountdown.remainingSeconds).toBe(98)
})

// Time runs on in the meantime: 180 less 60, 10 and 1 leaves 109 seconds, or 01:49.
test.each([
  ['requested', () => CodeCountdown.stop()],
  ['counting down already', () => startCodeCountdown(180)],
])('the previous countdown continues when a new code was %s but could not be sent', (_, begin) => {
  startCodeCountdown(180)
  vi.advanceTimersByTime(60_000)
  const countOn = begin()
  vi.advanceTimersByTime(10_000)
  countOn()
  vi.advanceTimersByTime(1000)
  expect(CodeCountdown.timeText).toBe('01:49')
})

// The third start makes the undo of the second one void, so 179 seconds remain and not 119.
test('undoing the countdown of a failed code does not change that of a later one', () => {
  startCodeCountdown(180)
  const countOn = startCodeCountdown(180)
  vi.advanceTimersByTime(60_000)
  startCodeCountdown(180)
  countOn()
  vi.advanceTimersByTime(1000)
  expect(CodeCountdown.timeText).toBe('02:59')
})
