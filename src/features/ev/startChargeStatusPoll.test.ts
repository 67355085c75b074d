import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startChargeStatusPoll, type ChargeStatusChecker, type Ticks} from './startChargeStatusPoll'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a charge is asked for every 3 seconds, by one poll at a time that counts for itself', async () => {
  const seen: number[] = []
  const controller: ChargeStatusChecker = {
    checkChargeStatus: async (ticks: Ticks) => {
      seen.push(ticks.count++)
      return 'again'
    },
  }
  startChargeStatusPoll(controller)
  await vi.advanceTimersByTimeAsync(2999)
  expect(seen).toEqual([])
  await vi.advanceTimersByTimeAsync(3001)
  expect(seen).toEqual([0, 1])

  startChargeStatusPoll(controller)
  await vi.advanceTimersByTimeAsync(6000)
  expect(seen).toEqual([0, 1, 0, 1])

  controller.statusPoll?.stop()
  await vi.advanceTimersByTimeAsync(9000)
  expect(seen).toHaveLength(4)
})
