/*
 * Replaces the global `fetch` with one fixed response and checks which kind of answer the API
 * functions make of it. Each stub serves all later requests until `answerWith` is called again,
 * and is removed after each test. `registerHome` runs here through `makeChange`, so the last table
 * covers the whole path from the HTTP response to the answer that the registration flow receives.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {getCurrentDayData, getLocations} from './homeEnergyApi'
import {registerHome} from './homeChanges'

/** This service's responses have no status code of their own. */
const answerWith = (body: object, status = 200) =>
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(body), {status}))

const notReady = {errors: [{field: 'code', reason: 'NOT_READY', message: ''}]}

afterEach(() => void vi.unstubAllGlobals())

test('an empty list of homes is accepted, but not an unreadable one, and neither are empty figures', async () => {
  answerWith({data: [{id: 'a', display_name: 'Casa'}]})
  expect(await getLocations()).toMatchObject({kind: 'answer', data: [{id: 'a', displayName: 'Casa'}]})
  answerWith({})
  expect(await getLocations()).toEqual({kind: 'answer', data: []})
  // The stub still returns `{}`. A missing list of homes falls back to `[]`, but figures without
  // keys make the reader throw, which counts as a lost response.
  expect(await getCurrentDayData('a')).toEqual({kind: 'lost'})
  answerWith({data: ['not a home']})
  expect(await getLocations()).toEqual({kind: 'lost'})
  answerWith({}, 500)
  expect(await getCurrentDayData('a')).toEqual({kind: 'lost', status: 500})
})

// The same `errors` body is a refusal with 422, 403 and even 200, because `registerLocationCode`
// goes by that key and not by the status.
test.each([
  ['is accepted', 201, {data: {id: 'a'}}, {kind: 'answer', data: {location: {id: 'a'}}}],
  ['is refused', 422, notReady, {kind: 'refused', details: notReady}],
  ['is refused with another status', 403, notReady, {kind: 'refused', details: notReady}],
  ['is refused with HTTP 200', 200, notReady, {kind: 'refused', details: notReady}],
])('registering a home whose code %s', async (_, status, body, answer) => {
  answerWith(body, status)
  expect(await registerHome('F12345678')).toMatchObject(answer)
})
