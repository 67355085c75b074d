import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {poll} from './poll'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('sends one request at a time, continues after a failure, and ends when it is done', async () => {
  let open = 0
  const ask = vi.fn(async () => {
    expect(++open).toBe(1)
    await new Promise(resolve => setTimeout(resolve, 5000))
    open--
    if (ask.mock.calls.length === 1) throw new Error('lost')
    return ask.mock.calls.length === 3 ? ('done' as const) : ('again' as const)
  })
  poll(ask, {every: 1000})
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ask).toHaveBeenCalledTimes(3)
})

test.each([
  ['a number of questions', {every: 1000, times: 3}],
  ['a time', {every: 1000, within: 3000}],
])('%s limits the poll, and is reported once', async (_, limits) => {
  const ask = vi.fn(async () => 'again' as const)
  const onLimit = vi.fn()
  poll(ask, {...limits, onLimit})
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ask).toHaveBeenCalledTimes(3)
  expect(onLimit).toHaveBeenCalledTimes(1)
})

test.each([
  ['a number of questions', {every: 1000, times: 3}],
  ['a time', {every: 1000, within: 3000}],
])('if %s ends in the background, the poll finds out on return what has happened', async (_, limits) => {
  let isReady = false
  const onLimit = vi.fn()
  const ask = vi.fn(async () => (isReady ? 'done' : 'again') as 'done' | 'again')
  poll(ask, {...limits, onLimit})
  await vi.advanceTimersByTimeAsync(1500)
  await afterLifecycleChange.run('paused')
  await vi.advanceTimersByTimeAsync(3600_000)
  expect(ask).toHaveBeenCalledTimes(2)
  await afterLifecycleChange.run('resumed')
  await vi.advanceTimersByTimeAsync(0)
  expect(ask).toHaveBeenCalledTimes(3)
  // The phone connects again, and the first requests are lost.
  await vi.advanceTimersByTimeAsync(3000)
  isReady = true
  await vi.advanceTimersByTimeAsync(60_000)
  expect([onLimit.mock.calls.length, await ask.mock.results.at(-1)!.value]).toEqual([0, 'done'])
})

test('a poll whose result is still missing after the return reports its limit soon', async () => {
  const onLimit = vi.fn()
  poll(async () => 'again', {every: 1000, within: 3000, onLimit})
  await afterLifecycleChange.run('paused')
  vi.setSystemTime(Date.now() + 3600_000)
  await afterLifecycleChange.run('resumed')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(onLimit).toHaveBeenCalledOnce()
})

test('after a stop no request is sent, also when a response was on its way', async () => {
  const ask = vi.fn(async () => {
    await new Promise(resolve => setTimeout(resolve, 500))
    return 'again' as const
  })
  const {stop} = poll(ask, {every: 1000})
  await vi.advanceTimersByTimeAsync(200)
  stop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ask).toHaveBeenCalledTimes(1)
})
