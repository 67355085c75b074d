/*
 * Runs `TextSearch` on fake timers, so that its typing pause and its waiting notice can be checked
 * to the millisecond. `find` stands in for the request, and some steps hold its answer back or
 * make it fail.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {TextSearch} from './TextSearch'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const find = vi.fn(async (text: string) => [text])

test('quick typing sends one request with the whole text; a text that becomes too short clears the results', async () => {
  const search = new TextSearch(find, {letters: 3, pauseMs: 400})
  // Not awaited, because each call ends only after its pause, which needs the fake clock to move.
  for (const text of ['p', 'pr', 'pro', 'prov ']) void search.type(text)
  await vi.advanceTimersByTimeAsync(399)
  expect(find).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(find.mock.calls).toEqual([['prov ']])
  // The request gets the text with its trailing space, but `query` is trimmed.
  expect([search.found, search.query]).toEqual([['prov '], 'prov'])
  await search.type('pr')
  expect([search.found, search.query]).toEqual([undefined, ''])
})

test('a slow response shows that the app is waiting, unless the search has been cleared; a failure is not an empty result', async () => {
  const search = new TextSearch(find)
  let answer = (_found: string[]) => {}
  find.mockReturnValue(new Promise(resolve => (answer = resolve)))
  void search.type('prov')
  // Longer than the pause of 400 ms and the 600 ms before the notice together.
  await vi.advanceTimersByTimeAsync(2000)
  expect(search.isWaiting).toBe(true)
  answer([])
  await vi.advanceTimersByTimeAsync(0)
  expect([search.isWaiting, search.found]).toEqual([false, []])

  find.mockReturnValue(new Promise(resolve => (answer = resolve)))
  void search.submit()
  // The request is running, but its notice is not due yet. Clearing the text now must suppress
  // both the notice and the late answer.
  await vi.advanceTimersByTimeAsync(500)
  void search.type('')
  answer(['late'])
  await vi.advanceTimersByTimeAsync(2000)
  expect([search.isWaiting, search.found]).toEqual([false, undefined])

  find.mockRejectedValue(new Error('offline'))
  void search.type('prov')
  await vi.advanceTimersByTimeAsync(400)
  expect([search.hasFailed, search.found]).toEqual([true, undefined])
})
