/*
 * Checks two rules of the wallet's store: which response wins when several requests overlap, and
 * which page the button to the wallet's home leads to. The requests are answered by hand, and the
 * navigation functions are mocks that report a given stack of pages.
 */
import {expect, test, vi} from 'vitest'
import {closeRoute, currentPageName, openRoutes, returnToRoute} from '@/design/navigation'
import type {WalletHomeFailure} from './walletApi'
import type {WalletAccount, WalletHomeInfo} from './walletData'
import {returnToWalletHome, WalletStore} from './WalletStore'

// A valid PIN lets each load go on to its request.
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('@/network/wallet', () => ({}))

const homeWith = (...cuentas: Partial<WalletAccount>[]) => ({cuentas}) as WalletHomeInfo
const balance = (cuentaSaldo: number) => homeWith({tipoCuenta: 'natural', cuentaSaldo})

test('an older response does not replace a newer balance, and neither does a failure', async () => {
  // Collects the resolver of each request, so that the test decides the order of the answers.
  const answers: ((answer: WalletHomeInfo | WalletHomeFailure) => void)[] = []
  const store = new WalletStore(() => new Promise(resolve => answers.push(resolve)))
  const refreshes = [store.refresh(), store.refresh(), store.refresh()]
  // The store awaits the PIN before it fetches, so the requests don't exist yet right after
  // `refresh`.
  await vi.waitFor(() => expect(answers).toHaveLength(3))
  // The second request is answered first, with 2000. The late 1000 of the first must then be
  // dropped, although its refresh still reports 'ready'.
  answers[1]!(balance(2000))
  answers[0]!(balance(1000))
  answers[2]!('unanswered')
  expect(await Promise.all(refreshes)).toEqual(['ready', 'ready', 'unanswered'])
  expect(store.personalAccount?.cuentaSaldo).toBe(2000)
})

const [personal, business] = ['/orvelpay', '/orvelpay/negocio']

// Each case gives the open pages from bottom to top, the expected home and the number of closed
// pages.
test.each([
  ['leads there', [personal, '/orvelpay/abono'], personal, 0],
  ['leads to that of the business from its pages', [personal, business, '/orvelpay/retiro/banco'], business, 0],
  ['leads to the personal one that a link has opened', [personal, business, personal, '/orvelpay/abono'], personal, 0],
  ['changes nothing after a cancelled PIN has closed the wallet', ['/hq'], undefined, 0],
  ['closes a page that has stayed open without the wallet', ['/hq', '/orvelpay/datos/listo'], undefined, 1],
])('the button to the wallet’s home %s', (_, pages, home, closes) => {
  vi.mocked(currentPageName).mockReturnValue(pages.at(-1))
  vi.mocked(openRoutes).mockReturnValue(pages.map(name => ({key: '', name}) as never))
  returnToWalletHome()
  expect(vi.mocked(returnToRoute).mock.calls).toEqual(home ? [[home]] : [])
  expect(closeRoute).toHaveBeenCalledTimes(closes)
})
