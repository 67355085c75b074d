/*
 * Tests how `toRoulette` reads the data of a wheel, and how a `RouletteGame` gets from the spin to
 * its result. The network call and the user record are mocked and the timers are fake, so a test
 * scripts the responses, moves the clock and reads the flags of the game.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {OrvelToastController} from '@/design/toast'
import {signedJsonPost} from '@/network/apiClient'
import {fetchUserRecord} from '@/session/userRecord'
import {pause} from '@/values/pause'
import {toRoulette, type Roulette} from './rouletteApi'
import {RouletteGame} from './RouletteGame'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/session/userRecord', () => ({fetchUserRecord: vi.fn()}))
const call = vi.mocked(signedJsonPost)
/**
 * The HTTP status is 200 even for a refusal; the `statusCode` in the body makes the difference.
 */
const claimed = (statusCode: string) => ({statusCode: 200, jsonResponse: {statusCode}}) as never

const slot = (indice: number, tipo: unknown = 'cupon') => ({indice, tipo, texto_front: '', valor: 20})
/**
 * Slot 3 is the one without a prize. It stands first, so the list is deliberately not in the order
 * of the indexes.
 */
const answer = (
  winner: number,
  {grupo = 'GRUPO_TRATAMIENTO', configuraciones = [slot(3, 'failed'), slot(1), slot(2)]} = {},
) => ({
  grupo,
  ruleta_data: {ruleta_winning_slot: slot(winner), ruleta_config: {configuraciones}},
})
const roulette = (winner: number) => toRoulette('evento', answer(winner))!

beforeEach(() => void vi.useFakeTimers())
// `mockReset` also drops queued responses that a test did not use, which would otherwise reach the
// next one.
afterEach(() => {
  vi.useRealTimers()
  call.mockReset()
})

test('the slots are sorted by their index, and the winner is one of them', () => {
  // `winner` is a position in the sorted list, not an index from the data: index 2 among 1, 2 and
  // 3 is at position 1.
  expect(roulette(2)).toMatchObject({winner: 1, slots: [{indice: 1}, {indice: 2}, {indice: 3}]})
})

test.each([
  ['another group', answer(1, {grupo: 'GRUPO_CONTROL'})],
  ['an unknown group', answer(1, {grupo: 'otro'})],
  ['no slots', answer(1, {configuraciones: []})],
  ['a winner that is not there', answer(9)],
  ['no wheel', {grupo: 'GRUPO_TRATAMIENTO'}],
])('%s brings no roulette', (_, data) => expect(toRoulette('evento', data)).toBeUndefined())

/**
 * The second `spin` must have no effect. No wheel is drawn here, so `afterSpin` is called by hand,
 * and it is not awaited because its pause ends only when the test moves the clock.
 */
const play = (game: Roulette) => {
  const played = new RouletteGame(game)
  played.spin()
  played.spin()
  void played.afterSpin()
  return played
}

test('without a prize nothing is claimed, and the result appears a moment after the wheel has stopped', async () => {
  const game = play(roulette(3))
  expect(game.isOver).toBe(false)
  await vi.advanceTimersByTimeAsync(2000)
  expect(game.isOver).toBe(true)
  expect(call).not.toHaveBeenCalled()
})

test('if a claim fails while the wheel turns, a successful retry shows the result at once', async () => {
  call.mockResolvedValueOnce(claimed('404')).mockResolvedValueOnce({statusCode: 200, jsonResponse: {}} as never)
  // Does not use `play`: without `afterSpin` the state stays 'spinning', so only the retry can
  // bring the result.
  const game = new RouletteGame(roulette(1))
  game.spin()
  await vi.advanceTimersByTimeAsync(100)
  expect(game).toMatchObject({state: 'spinning', hasFailed: true})
  // For this service the HTTP status counts when the response has no `statusCode`.
  await game.claimPrize()
  expect(game.isOver).toBe(true)
})

test('a prize is shown only once it was claimed; a failed claim can be repeated without turning the wheel again', async () => {
  call.mockResolvedValueOnce(claimed('404')).mockResolvedValueOnce(claimed('200'))
  const game = play(roulette(1))
  await vi.advanceTimersByTimeAsync(2000)
  expect(game).toMatchObject({isOver: false, hasFailed: true})
  await game.claimPrize()
  expect(game).toMatchObject({isOver: true, hasFailed: false})
  expect(call).toHaveBeenCalledTimes(2)
})

test('if the claim takes longer than the wheel, the result waits for it', async () => {
  // The pause after the wheel ends at 2000 ms and the claim at 5000. The checks at 1900, 2900 and
  // 5900 therefore see a prize that is not late, late, and shown.
  call.mockImplementationOnce(async () => {
    await pause(5000)
    return claimed('200')
  })
  const game = play(roulette(1))
  await vi.advanceTimersByTimeAsync(1900)
  expect(game.isPrizeLate).toBe(false)
  await vi.advanceTimersByTimeAsync(1000)
  expect(game).toMatchObject({isPrizeLate: true, isOver: false})
  await vi.advanceTimersByTimeAsync(3000)
  expect(game).toMatchObject({isPrizeLate: false, isOver: true})
})

test('a claim without a response is repeated until there is one', async () => {
  // The test itself does not call `claimPrize` again, so the second request comes from within the
  // first claim.
  call.mockResolvedValueOnce({statusCode: 0} as never).mockResolvedValueOnce(claimed('200'))
  const game = play(roulette(1))
  await vi.advanceTimersByTimeAsync(2000)
  expect(game.isOver).toBe(true)
  expect(fetchUserRecord).toHaveBeenCalled()
})

test('a user who leaves while offline gets the prize once the connection is back, with a message', async () => {
  // Not a `Once` response: the user stays offline, however often the claim is repeated, until the
  // mock is changed below.
  call.mockResolvedValue({statusCode: -1} as never)
  const game = play(roulette(1))
  await vi.advanceTimersByTimeAsync(20_000)
  expect(game.isPrizeUnknown).toBe(true)
  void game.claimLater()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(OrvelToastController.toasts).toEqual([])
  call.mockResolvedValue(claimed('200'))
  // The wait between tries goes through `spread`, so the test looks second by second, for up to 30
  // seconds, instead of expecting an exact moment.
  for (let seconds = 0; seconds < 30 && !OrvelToastController.toasts.length; seconds++) {
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(OrvelToastController.toasts).toHaveLength(1)
  // Forgets the calls so far, to show that the repeating ends with the success.
  call.mockClear()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(call).not.toHaveBeenCalled()
})
