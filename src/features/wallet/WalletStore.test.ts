import {expect, test, vi} from 'vitest'
import {closeRoute, currentPageName, isOpen, returnToRoute} from '@/design/navigation'
import type {WalletHomeFailure} from './walletApi'
import type {WalletAccount, WalletHomeInfo} from './walletData'
import {returnToWalletHome, WalletStore} from './WalletStore'

vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('@/network/wallet', () => ({}))

const homeWith = (...cuentas: Partial<WalletAccount>[]) => ({cuentas}) as WalletHomeInfo
const balance = (cuentaSaldo: number) => homeWith({tipoCuenta: 'natural', cuentaSaldo})

test('an older response does not replace a newer balance, and neither does a failure', async () => {
  const answers: ((answer: WalletHomeInfo | WalletHomeFailure) => void)[] = []
  const store = new WalletStore(() => new Promise(resolve => answers.push(resolve)))
  const refreshes = [store.refresh(), store.refresh(), store.refresh()]
  await vi.waitFor(() => expect(answers).toHaveLength(3))
  answers[1]!(balance(2000))
  answers[0]!(balance(1000))
  answers[2]!('unanswered')
  expect(await Promise.all(refreshes)).toEqual(['ready', 'ready', 'unanswered'])
  expect(store.account.cuentaSaldo).toBe(2000)
})

test('the personal account is selected until the user opens that of their business', async () => {
  const store = new WalletStore(async () =>
    homeWith({tipoCuenta: 'comercio', cuentaId: 'shop'}, {tipoCuenta: 'natural', cuentaId: 'own'}),
  )
  expect(store.account.cuentaId).toBe('')
  await store.refresh()
  expect(store.account.cuentaId).toBe('own')
  store.chooseAccount('comercio')
  expect(store.account.cuentaId).toBe('shop')
})

test.each([
  ['leads there', '/orvelpay/abono', true, 1, 0],
  ['changes nothing after a cancelled PIN has closed the wallet', '/hq', false, 0, 0],
  ['closes a page that has stayed open without the wallet', '/orvelpay/datos/listo', false, 0, 1],
])('the button to the wallet’s home %s', (_, page, isWalletOpen, returns, closes) => {
  vi.mocked(currentPageName).mockReturnValue(page)
  vi.mocked(isOpen).mockImplementation(name => isWalletOpen && name === '/orvelpay')
  returnToWalletHome()
  expect(returnToRoute).toHaveBeenCalledTimes(returns)
  expect(closeRoute).toHaveBeenCalledTimes(closes)
})
