/*
 * Checks the choice of a new PIN by sending keys to `PinChoice` and reading its state, without
 * drawing a page.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {PinChoice, type PinFlow} from './PinChoice'

const step = (title: string) => ({title, icon: ''})
const flow: PinFlow = {
  pinLength: 4,
  create: step('create'),
  repeat: step('repeat'),
  mismatch: {...step('mismatch'), error: 'No coinciden'},
}

// Fake timers let `type` skip the wait after an entry instead of really waiting.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * Moves the clock by 200 ms after the keys, so that what is delayed up to then has happened before
 * the checks.
 */
function type(choice: PinChoice, keys: string) {
  for (const key of keys) choice.onKey(key)
  vi.advanceTimersByTime(200)
}

test('a PIN is chosen once two entries in a row agree', () => {
  const chosen = vi.fn()
  const onMoment = vi.fn()
  const choice = new PinChoice({...flow, onMoment}, '', chosen)
  // '<' deletes the 3, then 3 and 4 complete 1234; 5 and 6 are surplus and must not leak into the
  // repeat.
  type(choice, '123<3456')
  expect(choice).toMatchObject({step: 'repeat', entered: ''})
  type(choice, '1235')
  expect(choice).toMatchObject({step: 'mismatch', entered: '', errorText: 'No coinciden'})
  // After a mismatch the old entry no longer counts, so 9876 has to be typed twice.
  type(choice, '9876')
  type(choice, '9876')
  expect(chosen.mock.calls).toEqual([['9876']])
  expect(onMoment.mock.calls.flat()).toEqual(['repeat', 'mismatch', 'repeat'])
})

test.each([
  [undefined, ''],
  [true, 'Elige otro'],
])('with errorReturns %s, an error says "%s" once all digits are deleted', (errorReturns, left) => {
  const choice = new PinChoice({...flow, errorReturns}, 'Elige otro', () => {})
  type(choice, '1<')
  expect(choice.errorText).toBe(left)
})
