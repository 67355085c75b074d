import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {makeChange} from './change'
import {endVisit} from './credentials'
import type {Answer} from './operation'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const lost = {kind: 'lost', status: 0} as Answer<true>
const made = {kind: 'answer', data: true} as Answer<true>
const refused = {kind: 'refused', message: 'No hay cupos', code: '409', details: {}} as Answer<true>
const failed = {kind: 'lost', status: 200, message: 'No hay cupos'} as Answer<true>
const notMade = {kind: 'refused', message: ''}
const never = new Promise<undefined>(() => {})

/** One after the other; the last one again and again. */
const series = <T>(...values: T[]) => {
  const left = [...values]
  return vi.fn(() => Promise.resolve((left.length > 1 ? left.shift() : left[0]) as T))
}

async function ended<T>(change: Promise<T>) {
  await vi.advanceTimersByTimeAsync(30_000)
  return change
}

test.each([
  ['an answer counts', made, ['off'], made],
  ['a refusal counts, whatever can be seen', refused, ['on'], refused],
  ['a lost answer to a change that is there', lost, ['on'], made],
  ['one that only shows a moment later', lost, ['off', 'on'], made],
  ['a change that never arrived', lost, ['off'], notMade],
  ['one that a server failed to make, and says why', failed, ['off'], {...notMade, message: 'No hay cupos'}],
  ['a line that comes back', lost, [undefined, undefined, 'on'], made],
  ['a line that stays away', lost, [undefined], lost],
  ['a line that swallows every question', lost, [never], lost],
])('%s', async (_, answer, seen, end) => {
  const look = series<string | undefined | Promise<undefined>>(...seen) as () => Promise<string | undefined>
  expect(await ended(makeChange(async () => answer, {look, shows: now => now === 'on'}))).toMatchObject(end)
})

test('what can be made twice is sent until somebody answers', async () => {
  const send = series(lost, lost, refused)
  expect(await ended(makeChange(send, 'again'))).toEqual(refused)
  expect(send).toHaveBeenCalledTimes(3)
})

test('who fails twice in the same words has answered', async () => {
  const send = series(lost, failed, failed)
  expect(await ended(makeChange(send, 'again'))).toMatchObject({kind: 'refused', message: 'No hay cupos'})
  expect(send).toHaveBeenCalledTimes(3)
})

test.each([made, refused])('what could not be seen after a change is caught up with: $kind', async answer => {
  const catchUp = vi.fn()
  await ended(makeChange(async () => answer, {look: async () => undefined, shows: () => false, catchUp}))
  expect(catchUp).toHaveBeenCalledTimes(1)
})

test('without a line nobody waits long, and who has left is told nothing', async () => {
  const noLine = {kind: 'lost', status: -1} as Answer<true>
  const told = vi.fn()
  void makeChange(async () => noLine, 'again').then(told)
  await vi.advanceTimersByTimeAsync(6000)
  expect(told).toHaveBeenCalledWith(noLine)

  const change = makeChange(async () => noLine, 'again')
  endVisit()
  expect(await ended(change)).toMatchObject({kind: 'refused', isSignedOut: true})
})

test('what nothing tells is sent once', async () => {
  const send = series(lost, made)
  expect(await ended(makeChange(send, 'untold'))).toEqual(lost)
  expect(send).toHaveBeenCalledTimes(1)
})

test.each([made, refused])('the pages below are fresh when a change ends, whatever the answer: $kind', async answer => {
  const seen: string[] = []
  const look = () => new Promise<string>(resolve => setTimeout(() => resolve(seen.push('now') + ''), 300))
  await ended(makeChange(async () => answer, {look, shows: () => false}).then(() => seen.push('ended')))
  expect(seen).toEqual(['now', 'ended'])
})
