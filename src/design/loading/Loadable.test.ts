import {beforeEach, expect, test, vi} from 'vitest'
import {afterLifecycleChange, forgetReturn} from '@/platform/lifecycle'
import {Failed, Loadable} from './Loadable'

type Answer = string | undefined | Failed<string>
let waiting: ((answer: Answer) => void)[]
let loadable: Loadable<string>

beforeEach(() => {
  waiting = []
  loadable = new Loadable(() => new Promise<Answer>(resolve => waiting.push(resolve)))
})

const answer = async (text: Answer, index = 0) => {
  waiting.splice(index, 1)[0]?.(text)
  await new Promise(resolve => setTimeout(resolve))
}
const shown = () => [loadable.value, loadable.hasFailed, loadable.isLoading]

test('a value stays when a reload fails, and is marked as old until one succeeds', async () => {
  const first = loadable.load()
  expect(shown()).toEqual([undefined, false, true])
  await answer('monday')
  expect(await first).toBe(true)

  const second = loadable.load()
  await answer(undefined)
  expect(await second).toBe(false)
  expect(shown()).toEqual(['monday', true, false])

  const third = loadable.load()
  expect(shown()).toEqual(['monday', true, true])
  await answer('tuesday')
  await third
  expect(shown()).toEqual(['tuesday', false, false])
})

test('an older response replaces neither a newer one nor a change made meanwhile', async () => {
  const loads = [loadable.load(), loadable.load()]
  await answer('new', 1)
  await answer('old')
  await Promise.all(loads)
  expect(loadable.value).toBe('new')

  const load = loadable.load()
  loadable.set('changed')
  await answer('asked before the change')
  expect(loadable.value).toBe('changed')
  await answer('asked after it')
  await load
  expect(loadable.value).toBe('asked after it')
})

test('a response is used while a later request is still running, and counts for its own caller', async () => {
  const [first, second, third] = [loadable.latest(), loadable.latest(), loadable.load()]
  await answer('noon', 1)
  expect(shown()).toEqual(['noon', false, true])
  expect(await second).toBe('noon')
  await answer('morning')
  expect(await first).toBe('noon')
  await answer(new Failed('too busy'))
  expect(await third).toBe(false)
  expect([...shown(), loadable.reason]).toEqual(['noon', true, false, 'too busy'])
})

test('a failed load returns the result of a later one that is still running', async () => {
  const loads = [loadable.load(), loadable.load()]
  await answer(undefined)
  expect(shown()).toEqual([undefined, false, true])
  await answer('now')
  expect(await Promise.all(loads)).toEqual([true, true])
})

test('a response that arrives after `forget` is ignored', async () => {
  const load = loadable.load()
  loadable.forget()
  await answer('of the other month')
  await load
  expect(shown()).toEqual([undefined, false, false])
})

test.each<[string, () => unknown, number, string | undefined]>([
  ['repeats a failed request until the phone is connected', () => {}, 4, 'connected'],
  ['stops that when the session ends', forgetReturn, 1, undefined],
])('a user who comes back to the app: it %s', async (_, happens, requests, value) => {
  vi.useFakeTimers()
  const fetch = vi.fn(async () => (fetch.mock.calls.length > 3 ? 'connected' : undefined))
  const waking = new Loadable<string>(fetch)
  await afterLifecycleChange.run('paused')
  const load = waking.load()
  await vi.advanceTimersByTimeAsync(0)
  await afterLifecycleChange.run('resumed')
  await vi.advanceTimersByTimeAsync(500)
  expect([waking.isLoading, waking.hasFailed]).toEqual([true, false])
  happens()
  await vi.runAllTimersAsync()
  expect(await load).toBe(!!value)
  expect([waking.value, fetch.mock.calls.length]).toEqual([value, requests])
  forgetReturn()
  vi.useRealTimers()
})
