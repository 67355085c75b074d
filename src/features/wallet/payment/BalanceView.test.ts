import {expect, test, vi} from 'vitest'
import {requestPinFromUser} from '@/features/pin'
import {refreshWalletState} from '@/session/paymentMethods/fetchPaymentMethods'
import {fetchWalletHome} from '../walletApi'
import type {WalletHomeInfo} from '../walletData'
import {wallet} from '../WalletStore'
import {BalanceView} from './BalanceView'

vi.mock('@/features/pin', () => ({
  requestPinFromUser: vi.fn(async () => ({pinStatus: 'valid', pin: '271828'})),
  getSavedPinOrRequest: async () => ({pin: '271828'}),
  hasSavedPin: async () => !!savedPin,
}))
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({refreshWalletState: vi.fn()}))
vi.mock('../walletApi', () => ({fetchWalletHome: vi.fn()}))

let savedPin: string | undefined = '271828'

const homeWith = (cuentaSaldo: number) => ({cuentas: [{tipoCuenta: 'natural', cuentaSaldo}]}) as WalletHomeInfo
const home = homeWith(1000)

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

test('if the balance can’t be shown because the wallet is closed, the checkout learns it', async () => {
  vi.mocked(requestPinFromUser).mockResolvedValueOnce({pinStatus: 'invalid', pin: ''})
  await new BalanceView().toggle()
  expect(refreshWalletState).toHaveBeenCalledOnce()
})

test('a user who comes back sees the present balance, unless they have hidden it', async () => {
  vi.mocked(fetchWalletHome).mockResolvedValue(home)
  const view = new BalanceView()
  await view.toggle()
  vi.mocked(fetchWalletHome).mockResolvedValue(homeWith(3000))
  await view.comeBack(Date.now() + 1000)
  expect([view.lock, view.balance]).toEqual(['unlocked', 3000])

  vi.mocked(fetchWalletHome).mockClear()
  view.hide()
  await view.comeBack(Date.now() + 1000)
  expect(fetchWalletHome).not.toHaveBeenCalled()
})

test('a visible balance stays when its request is lost on return, unless money has moved meanwhile', async () => {
  vi.mocked(fetchWalletHome).mockResolvedValue(home)
  const view = new BalanceView()
  await view.toggle()
  vi.mocked(fetchWalletHome).mockResolvedValue('unanswered')
  await view.comeBack(Date.now() + 1000)
  expect([view.lock, view.balance]).toEqual(['unlocked', 1000])
  await wallet().refreshQuietly()
  await view.comeBack(Date.now() + 1000)
  expect(view.lock).toBe('error')
})

test.each([
  ['on return', (view: BalanceView) => view.comeBack(Date.now())],
  ['after a payment', (view: BalanceView) => view.refreshIfUnlocked()],
])('a visible balance is hidden %s if loading it again needs the PIN', async (_, reload) => {
  vi.useFakeTimers()
  vi.mocked(fetchWalletHome).mockResolvedValue(home)
  const view = new BalanceView()
  await view.toggle()
  vi.mocked(fetchWalletHome).mockClear()
  vi.advanceTimersByTime(600_000)
  savedPin = undefined
  await reload(view)
  expect([view.lock, vi.mocked(fetchWalletHome).mock.calls.length]).toEqual(['locked', 0])
  vi.useRealTimers()
})
