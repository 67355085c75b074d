import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {CodeCountdown, startCodeCountdown} from './CodeCountdown'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  CodeCountdown.stop()
  vi.useRealTimers()
})

test('counts from the first second on to zero, and stops there', () => {
  startCodeCountdown(180)
  expect(CodeCountdown.remainingSeconds).toBeUndefined()
  vi.advanceTimersByTime(1000)
  expect(CodeCountdown.timeText).toBe('02:59')
  vi.advanceTimersByTime(500_000)
  expect(CodeCountdown).toMatchObject({remainingSeconds: 0, timeText: '00:00'})
})

test('starting anew leaves no second clock running', () => {
  startCodeCountdown(10)
  vi.advanceTimersByTime(4000)
  startCodeCountdown(100)
  vi.advanceTimersByTime(2000)
  expect(CodeCountdown.remainingSeconds).toBe(98)
})

test.each([
  ['asked for', () => CodeCountdown.stop()],
  ['counted already', () => startCodeCountdown(180)],
])('a new code that was %s and does not come leaves the last one its time', (_, begin) => {
  startCodeCountdown(180)
  vi.advanceTimersByTime(60_000)
  const countOn = begin()
  vi.advanceTimersByTime(10_000)
  countOn()
  vi.advanceTimersByTime(1000)
  expect(CodeCountdown.timeText).toBe('01:49')
})

test('a code that did not come takes no time from one that was asked for since', () => {
  startCodeCountdown(180)
  const countOn = startCodeCountdown(180)
  vi.advanceTimersByTime(60_000)
  startCodeCountdown(180)
  countOn()
  vi.advanceTimersByTime(1000)
  expect(CodeCountdown.timeText).toBe('02:59')
})
