/*
 * Checks with fake timers that the wait for a roulette is limited and that the receipt opens
 * either way.
 */
import '@test/mocks'
import {afterEach, expect, test, vi} from 'vitest'
import {dropUser} from '@/session/perUser'
import {playRoulette} from './playRoulette'
import {continueWithRoulette, startRoulettePreload} from './roulette'
import {requestRouletteEvent} from './rouletteApi'

vi.mock('./playRoulette', () => ({playRoulette: vi.fn(async () => true)}))
vi.mock('./rouletteApi', () => ({requestRouletteEvent: vi.fn()}))

afterEach(() => {
  vi.useRealTimers()
  dropUser()
})

// The answer after 1500 ms beats the limit of 2000 ms in `continueWithRoulette`; the one after 12
// seconds does not.
test.each([
  ['a wheel that arrives while the user waits is shown', 1500, 1],
  ['a user who has waited for two seconds goes on without a wheel', 12_000, 0],
])('%s', async (_, ms, wheels) => {
  vi.useFakeTimers()
  const roulette = {eventId: '', slots: [], winner: 0}
  vi.mocked(requestRouletteEvent).mockReturnValue(new Promise(resolve => setTimeout(() => resolve(roulette), ms)))
  vi.mocked(playRoulette).mockClear()
  const openReceipt = vi.fn()
  startRoulettePreload('COMBUSTIBLE_ASISTIDO', 60_001, 20_000)
  // Not awaited, because it can finish only once the clock is advanced below.
  void continueWithRoulette('Ir al comprobante', openReceipt)
  await vi.advanceTimersByTimeAsync(2100)
  expect(playRoulette).toHaveBeenCalledTimes(wheels)
  expect(openReceipt).toHaveBeenCalledOnce()
})
