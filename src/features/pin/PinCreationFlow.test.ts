/*
 * Checks `PinCreationFlow` by typing keys and reading its state, from the first entry to the
 * accepted PIN and the error text.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {PinCreationFlow, type PinCreation} from './PinCreationFlow'

const step = (title: string) => ({title, icon: ''})
const creation: PinCreation = {
  pinLength: 4,
  create: step('create'),
  repeat: step('repeat'),
  mismatch: {...step('mismatch'), error: 'No coinciden'},
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * A full entry is handled only after `lastDotMs`, and until then further keys are ignored. The
 * clock must pass that delay before the next entry.
 */
function type(flow: PinCreationFlow, keys: string) {
  for (const key of keys) flow.onKey(key)
  vi.advanceTimersByTime(200)
}

test('a PIN is accepted once two consecutive entries are the same', () => {
  const chosen = vi.fn()
  const onMoment = vi.fn()
  const flow = new PinCreationFlow({...creation, onMoment}, '', chosen)
  type(flow, '123<3456')
  expect(flow).toMatchObject({step: 'repeat', entered: ''})
  type(flow, '1235')
  expect(flow).toMatchObject({step: 'mismatch', entered: '', errorText: 'No coinciden'})
  type(flow, '9876')
  type(flow, '9876')
  expect(chosen.mock.calls).toEqual([['9876']])
  // 'create', 'equal' and 'cancel' are missing because `runPinCreation` reports them, not the
  // flow.
  expect(onMoment.mock.calls.flat()).toEqual(['repeat', 'mismatch', 'repeat'])
})

test.each([
  [undefined, ''],
  [true, 'Elige otro'],
])('with errorReturns %s, an error says "%s" once all digits are deleted', (errorReturns, left) => {
  const flow = new PinCreationFlow({...creation, errorReturns}, 'Elige otro', () => {})
  // With nothing to delete the key is ignored, so the first error stays in both cases.
  type(flow, '<')
  expect(flow.errorText).toBe('Elige otro')
  // The digit clears the error unless `errorReturns` is set; the deletion doesn't bring it back.
  type(flow, '1<')
  expect(flow.errorText).toBe(left)
})
