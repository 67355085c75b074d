import {expect, test, vi} from 'vitest'
import {fetchWalletHome} from '../walletApi'
import type {WalletHomeInfo} from '../walletData'
import {BalanceView} from './BalanceView'

vi.mock('@/features/pin', () => ({
  requestPinFromUser: async () => ({pinStatus: 'valid', pin: '271828'}),
  getPinSavedLocally: async () => undefined,
}))
vi.mock('../walletApi', () => ({fetchWalletHome: vi.fn()}))

const home = {cuentas: [{tipoCuenta: 'natural', cuentaSaldo: 1000}]} as WalletHomeInfo

test('a balance that the user hides while it loads stays hidden', async () => {
  vi.mocked(fetchWalletHome).mockResolvedValue(home)
  const view = new BalanceView()
  await view.toggle()
  expect([view.lock, view.balance]).toEqual(['unlocked', 1000])

  const refresh = view.refreshIfUnlocked()
  await view.toggle()
  await refresh
  expect(view.lock).toBe('locked')

  // The next checkout hides it, too.
  const shown = view.toggle()
  view.hide()
  await shown
  expect(view.lock).toBe('locked')
})

test('a visible balance is hidden on return if loading it again needs the PIN', async () => {
  vi.useFakeTimers()
  vi.mocked(fetchWalletHome).mockResolvedValue(home)
  const view = new BalanceView()
  await view.toggle()
  vi.advanceTimersByTime(600_000)
  await view.comeBack(Date.now())
  expect([view.lock, vi.mocked(fetchWalletHome).mock.calls.length]).toEqual(['locked', 1])
  vi.useRealTimers()
})
