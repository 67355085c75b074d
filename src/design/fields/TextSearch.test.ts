import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {TextSearch} from './TextSearch'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const find = vi.fn(async (text: string) => [text])

test('one question for quick typing, with all its letters; where too little is left nothing fits any more', async () => {
  const search = new TextSearch(find, {letters: 3, pauseMs: 400})
  for (const text of ['p', 'pr', 'pro', 'prov ']) void search.type(text)
  await vi.advanceTimersByTimeAsync(399)
  expect(find).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(find.mock.calls).toEqual([['prov ']])
  expect([search.found, search.query]).toEqual([['prov '], 'prov'])
  await search.type('pr')
  expect([search.found, search.query]).toEqual([undefined, ''])
})

test('a late answer is waited for in sight, unless nobody wants it any more; a failure is none', async () => {
  const search = new TextSearch(find)
  let answer = (_found: string[]) => {}
  find.mockReturnValue(new Promise(resolve => (answer = resolve)))
  void search.type('prov')
  await vi.advanceTimersByTimeAsync(2000)
  expect(search.isWaiting).toBe(true)
  answer([])
  await vi.advanceTimersByTimeAsync(0)
  expect([search.isWaiting, search.found]).toEqual([false, []])

  find.mockReturnValue(new Promise(resolve => (answer = resolve)))
  void search.submit()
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
