/*
 * Drives `createBusinessAccount` and `waitForBusinessAccount` under fake timers against a mocked
 * gateway, wallet and PIN. The shared `store` object stands for the wallet's data: a test adds
 * `businessAccount` to it to let the account appear, and the hook after each test removes it
 * again. Each test starts the call without awaiting it, moves the clock, and only then awaits the
 * result, since polling cannot go on while the clock stands still.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '@/network/wallet'
import {createBusinessAccount, waitForBusinessAccount, type BusinessAccountRequest} from './businessAccount'

const refresh = vi.hoisted(() => vi.fn(async () => 'ready'))
const store = vi.hoisted((): {home: object; businessAccount?: {cuentaId: string}} => ({home: {}}))
vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
// Spreads `store` on each call, so an account added during a test is seen by the next `wallet()`.
vi.mock('./WalletStore', () => ({wallet: () => ({refresh, ...store})}))
vi.mock('@/features/pin', () => {
  const ask = async () => ({pinStatus: 'valid', pin: '271828'})
  return {getSavedPinOrAsk: ask, getSavedPinOrRequest: ask}
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.mocked(walletGatewayRequest).mockReset()
  delete store.businessAccount
})

const answer = (statusCode: string, data?: unknown) =>
  ({jsonResponse: {data: {statusCode, userMessage: 'No', body: {data}}}}) as never
const lost = {hasError: true, statusCode: 408, jsonResponse: {}} as never

test.each([
  ['200', answer('200'), 'ready'],
  ['500', answer('500'), 'down'],
  ['always "not yet"', answer('404'), 'overdue'],
  // A short loss of the connection says nothing about the account.
  ['no further response', lost, 'overdue'],
])('a new account after "not yet", a lost response and then %s', async (_, last, state) => {
  vi.mocked(walletGatewayRequest)
    .mockResolvedValueOnce(answer('404'))
    .mockResolvedValueOnce(lost)
    .mockResolvedValue(last)
  store.businessAccount = {cuentaId: '8'}
  const end = waitForBusinessAccount('8')
  // Longer than the limit of 40 seconds, so a wait without a final answer has ended as "overdue"
  // by now.
  await vi.advanceTimersByTimeAsync(45_000)
  expect(await end).toBe(state)
})

test('an account without a known number is ready when the wallet shows it', async () => {
  const end = waitForBusinessAccount('')
  // Until then `refresh` reports "ready" but the wallet has no account, which must keep the
  // polling going.
  setTimeout(() => (store.businessAccount = {cuentaId: '8'}), 15_000)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await end).toBe('ready')
  expect(walletGatewayRequest).not.toHaveBeenCalled()
})

test.each([
  ['confirmed', answer('201', {cuentaId: '8'}), false, {kind: 'answer', data: '8'}],
  ['created, but without a response', lost, true, {kind: 'answer', data: '8'}],
  ['created, but without a number in the response', answer('200'), false, {kind: 'answer', data: ''}],
  ['not created yet', lost, false, {kind: 'lost'}],
  ['refused', answer('400'), false, {kind: 'refused', message: 'No'}],
])('a requested account that is %s', async (_, said, appears, end) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(said)
  const created = createBusinessAccount({} as BusinessAccountRequest)
  await vi.advanceTimersByTimeAsync(4000)
  if (appears) store.businessAccount = {cuentaId: '8'}
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await created).toMatchObject(end)
  // After a lost response the account is looked for in the wallet; a second request could create
  // another one.
  expect(walletGatewayRequest).toHaveBeenCalledTimes(1)
})
