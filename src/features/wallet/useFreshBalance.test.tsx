import {act} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {ask} from '@/design/questions'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {dropUser} from '@/session/perUser'
import {showPage} from '@test/showPage'
import {useFreshBalance} from './useFreshBalance'
import {fetchWalletHome} from './walletApi'
import type {WalletHomeInfo} from './walletData'
import {wallet} from './WalletStore'

const saved = vi.hoisted(() => ({pin: '271828' as string | undefined, request: vi.fn()}))
vi.mock('@/features/pin', () => ({
  hasSavedPin: async () => !!saved.pin,
  getSavedPinOrRequest: async () => (saved.pin ? {pin: saved.pin} : saved.request()),
}))
vi.mock('./walletApi', () => ({fetchWalletHome: vi.fn()}))

const balance = (cuentaSaldo: number) => ({cuentas: [{tipoCuenta: 'natural', cuentaSaldo}]}) as WalletHomeInfo
const pass = (ms = 1000) => act(() => vi.advanceTimersByTimeAsync(ms))
const putAway = () => afterLifecycleChange.run('paused')
const takeOut = () => afterLifecycleChange.run('resumed')

function Balance() {
  useFreshBalance()
  return null
}

beforeEach(async () => {
  vi.useFakeTimers()
  dropUser()
  saved.pin = '271828'
  vi.mocked(fetchWalletHome).mockReset().mockResolvedValueOnce(balance(1000)).mockResolvedValue(balance(30_000))
  await wallet().refresh()
  showPage(<Balance />)
  await pass()
  expect(fetchWalletHome).toHaveBeenCalledOnce()
  vi.mocked(fetchWalletHome).mockClear()
  return () => vi.useRealTimers()
})

test('a page that shows the balance loads it again after another app or page, once the user sees it', async () => {
  await putAway()
  await pass()
  expect(fetchWalletHome).not.toHaveBeenCalled()
  await takeOut()
  await pass()
  expect(wallet().personalAccount?.cuentaSaldo).toBe(30_000)
  // The app was only covered, for example by a call.
  await afterLifecycleChange.run('inactive')
  await takeOut()
  await pass()

  const other = ask(() => null, 'page')
  await pass()
  await putAway()
  await takeOut()
  await pass()
  expect(fetchWalletHome).toHaveBeenCalledTimes(1)
  other.close()
  await pass()
  expect(fetchWalletHome).toHaveBeenCalledTimes(2)
})

test('without the PIN, the balance counts as old after a minute, until the user wants to load it', async () => {
  saved.pin = undefined
  for (const [ms, isOld] of [
    [1000, false],
    [60_000, true],
  ] as const) {
    await putAway()
    await pass(ms)
    await takeOut()
    await pass()
    expect(wallet().homeData.hasFailed).toBe(isOld)
  }
  expect(fetchWalletHome).not.toHaveBeenCalled()
})

test('a phone that needs a moment to connect after it was put away loads the balance then', async () => {
  vi.mocked(fetchWalletHome).mockResolvedValueOnce('unanswered')
  await putAway()
  await takeOut()
  await pass(2000)
  expect([wallet().personalAccount?.cuentaSaldo, wallet().homeData.hasFailed]).toEqual([30_000, false])
})

test('a balance that was requested on the way back is not requested twice', async () => {
  const other = ask(() => null, 'page')
  await pass()
  other.close()
  void wallet().refresh()
  await pass()
  expect(fetchWalletHome).toHaveBeenCalledTimes(1)
})

test('neither is one whose request has waited for the PIN', async () => {
  const pinPage = ask<{pin: string}>(() => null, 'page')
  saved.pin = undefined
  saved.request.mockReturnValue(pinPage.answered)
  void wallet().refresh()
  await pass()
  saved.pin = '271828'
  pinPage.close({pin: saved.pin})
  await pass()
  expect(fetchWalletHome).toHaveBeenCalledTimes(1)
})
