/*
 * Checks without a server that the ledger posts a transaction once and that the clock runs its
 * tasks in order. Each test builds its own ledger or clock, and real timers are restored after
 * each one.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {Clock} from './clock'
import {Ledger} from './ledger'

afterEach(() => vi.useRealTimers())

test('a repeated transaction moves no money again, and its id is refused for another one', () => {
  const ledger = new Ledger(() => 1000)
  // The id stays 'tx-1' in each call, so only the amount or the receiver makes it another
  // transaction.
  const pay = (pesos: number, to = 'wallet:bruno') =>
    ledger.post({
      id: 'tx-1',
      kind: 'transfer',
      movements: [
        {account: 'wallet:ana', pesos: -pesos},
        {account: to, pesos},
      ],
    })
  const first = pay(500)
  expect(pay(500)).toEqual({transaction: first.transaction, isNew: false})
  expect(() => pay(900)).toThrow()
  expect(() => pay(500, 'wallet:carla')).toThrow()
  expect([ledger.balance('wallet:ana'), ledger.balance('wallet:bruno')]).toEqual([-500, 500])
})

test('moving the clock forward runs the due tasks in order, each at its own time', () => {
  const clock = new Clock()
  const start = clock.now()
  const happened: [string, number][] = []
  const note = (what: string) => happened.push([what, Math.round((clock.now() - start) / 1000)])
  clock.after(20, () => note('second'))
  clock.after(10, () => {
    note('first')
    // Planned at 10 seconds, so due at 25: still within the 30 of the same `forward` call, unlike
    // the task at 60.
    clock.after(15, () => note('third'))
  })
  clock.after(60, () => note('later'))
  clock.forward(30)
  clock.stop()
  expect(happened).toEqual([
    ['first', 10],
    ['second', 20],
    ['third', 25],
  ])
})

test('a paused clock only moves with `forward`, and later continues from there', () => {
  vi.useFakeTimers()
  const clock = new Clock()
  const start = clock.now()
  const happened: string[] = []
  clock.after(10, () => happened.push('first'))
  clock.after(20, () => happened.push('second'))
  clock.pause(true)
  vi.advanceTimersByTime(60_000)
  expect(happened).toEqual([])
  clock.forward(10)
  expect(happened).toEqual(['first'])
  clock.pause(false)
  // The paused minute doesn't count: 10 seconds have passed, not 70, so the second task needs 10
  // more.
  expect(clock.now() - start).toBe(10_000)
  vi.advanceTimersByTime(10_000)
  expect(happened).toEqual(['first', 'second'])
})
