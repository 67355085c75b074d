import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {makeChange, withResponse} from './change'
import {endVisit} from './credentials'
import type {Answer} from './operation'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const lost = {kind: 'lost', status: 0} as Answer<true>
const made = {kind: 'answer', data: true} as Answer<true>
const refused = {kind: 'refused', message: 'No hay cupos', code: '409', details: {}} as Answer<true>
const failed = {kind: 'lost', status: 200, message: 'No hay cupos'} as Answer<true>
const unclear = {kind: 'lost', message: 'No hay cupos'}
const notMade = {kind: 'refused', message: ''}
const never = new Promise<undefined>(() => {})

/** Returns the responses in their order, and then repeats the last one. */
const series = <T>(...values: T[]) => {
  const left = [...values]
  return vi.fn(() => Promise.resolve((left.length > 1 ? left.shift() : left[0]) as T))
}

async function ended<T>(change: Promise<T>) {
  await vi.advanceTimersByTimeAsync(30_000)
  return change
}

test.each([
  ['a success counts', made, ['off'], made],
  ['a refusal of a change that is there', refused, ['on'], made],
  ['a refusal of one that is not', refused, ['off', 'on'], refused],
  ['a refusal whose change can’t be looked up', refused, [undefined, 'on'], refused],
  ['a failing server whose change can’t be looked up', {...refused, code: '500'} as Answer<true>, [never], unclear],
  ['another good code than "200"', {...refused, code: '202'} as Answer<true>, ['off', 'on'], made],
  ['a lost answer to a change that is there', lost, ['on'], made],
  ['one that only shows a moment later', lost, ['off', 'on'], made],
  ['a change that never arrived', lost, ['off'], notMade],
  ['one that a server failed to make, and says why', failed, ['off'], {...notMade, message: 'No hay cupos'}],
  ['a line that comes back', lost, [undefined, undefined, 'on'], made],
  ['a line that stays away', lost, [undefined], lost],
  ['a line that swallows every question', lost, [never], lost],
])('%s', async (_, answer, seen, end) => {
  const look = series<string | undefined | Promise<undefined>>(...seen) as () => Promise<string | undefined>
  const proof = {before: 'off', look, shows: (now: string) => now === 'on'}
  expect(await ended(makeChange(async () => answer, proof))).toMatchObject(end)
})

test.each([
  ['a refusal counts', [refused], refused],
  ['so does the reason of a server that failed', [failed], {...notMade, message: 'No hay cupos'}],
  ['a refusal after a lost response proves nothing', [lost, refused], unclear],
  ['a lost response changes nothing', [lost], made],
  ['nor does another good code than "200"', [{...refused, code: '202'} as Answer<true>], made],
])('a change that was there before: %s', async (_, responses, end) => {
  for (const before of ['on', undefined]) {
    const isIdempotent = responses.length > 1
    const proof = {before, look: series('on'), shows: (now: string) => now === 'on', isIdempotent}
    expect(await ended(makeChange(series(...responses), proof))).toMatchObject(end)
  }
})

test('a refusal counts when nobody knows whether the change was there before', async () => {
  const look = series(undefined, 'on')
  expect(await ended(makeChange(async () => refused, {look, shows: now => now === 'on'}))).toEqual(refused)
})

test.each([
  ['a lost response is followed by a success', [lost, lost, made], made],
  ['a refusal after a lost response proves nothing', [lost, lost, refused], unclear],
  ['a refusal is believed at once', [refused], refused],
  ['the same reason each time is a refusal', [failed, failed], {...notMade, message: 'No hay cupos'}],
  ['a reason that only comes later is none', [lost, failed, failed], unclear],
  ['a gateway that lets nothing in says nothing', [failed, {...notMade, status: 429} as Answer<true>], unclear],
  ['another good code than "200" is not sent again', [{...refused, code: '202'} as Answer<true>], unclear],
])('sent again: %s', async (_, responses, end) => {
  const send = series(...responses)
  expect(await ended(makeChange(send, 'again'))).toMatchObject(end)
  expect(send).toHaveBeenCalledTimes(responses.length)
})

test('a refusal after a lost response counts where nothing can be used up', async () => {
  expect(await ended(makeChange(series(lost, refused), 'anyResponse'))).toEqual(refused)
})

test.each([made, refused])('state that could not be loaded after a change is loaded later: $kind', async answer => {
  const catchUp = vi.fn()
  await ended(makeChange(async () => answer, {before: '', look: async () => undefined, shows: () => false, catchUp}))
  expect(catchUp).toHaveBeenCalledTimes(1)
})

test('offline a change ends soon, and shows nothing after a sign-out', async () => {
  const noLine = {kind: 'lost', status: -1} as Answer<true>
  const told = vi.fn()
  void makeChange(async () => noLine, 'again').then(told)
  await vi.advanceTimersByTimeAsync(6000)
  expect(told).toHaveBeenCalledWith(noLine)

  const change = makeChange(async () => noLine, 'again')
  endVisit()
  expect(await ended(change)).toMatchObject({kind: 'refused', isSignedOut: true})
})

test('a refusal is not shown when checking it has ended the session', async () => {
  const look = async () => endVisit() as undefined
  const change = makeChange(async () => refused, {before: '', look, shows: () => false})
  expect(await ended(change)).toMatchObject({message: '', isSignedOut: true})
})

test.each(['Ya existe', 'Ya existe.', ' Ya existe. '])('the words %j of the back end are a sentence', said => {
  expect(withResponse('Revísalo.', said)).toBe('Recibimos esta respuesta: “Ya existe”. Revísalo.')
})

test('an unverifiable change is sent once', async () => {
  const send = series(lost, made)
  expect(await ended(makeChange(send, 'unverifiable'))).toEqual(lost)
  expect(send).toHaveBeenCalledTimes(1)
})

test.each([made, refused])(
  'the pages below are up to date when a change ends, whatever the response: $kind',
  async answer => {
    const seen: string[] = []
    const look = () => new Promise<string>(resolve => setTimeout(() => resolve(seen.push('now') + ''), 300))
    await ended(makeChange(async () => answer, {before: '', look, shows: () => false}).then(() => seen.push('ended')))
    expect(seen).toEqual(['now', 'ended'])
  },
)
