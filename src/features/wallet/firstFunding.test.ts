import {runInAction} from 'mobx'
import {beforeEach, expect, test, vi} from 'vitest'
import {openRoutes, replaceRoute} from '@/design/navigation'
import {dropUser} from '@/session/perUser'
import {firstFunding, leaveTopUp} from './firstFunding'
import type {WalletHomeInfo} from './walletData'
import {wallet} from './WalletStore'

vi.mock('@/features/pin', () => ({getSavedPinOrRequest: () => new Promise(() => {})}))

beforeEach(() => {
  dropUser()
  runInAction(() => (firstFunding().isOffered = true))
  wallet().homeData.set({cuentas: [{tipoCuenta: 'natural', cuentaSaldo: 0}]} as WalletHomeInfo)
})

const leaveFrom = (...pages: string[]) => {
  vi.mocked(replaceRoute).mockClear()
  vi.mocked(openRoutes).mockReturnValue(pages.map(name => ({name, key: name})))
  leaveTopUp()
  return vi.mocked(replaceRoute).mock.calls.length > 0
}

test.each([
  ['is zero', true, () => {}],
  ['was zero, and is being loaded', false, () => void wallet().homeData.load()],
  ['was zero, and could not be loaded', false, () => wallet().homeData.outdate()],
])('leaving a first top-up invites to it once more if the balance %s: %s', (_, isInvited, reload) => {
  reload()
  expect(leaveFrom('/hq', '/orvelpay', '/orvelpay/datos-cuenta')).toBe(isInvited)
})

const [home, amount, data] = ['/orvelpay', '/orvelpay/abono/tarjeta', '/orvelpay/datos-cuenta']

test.each([
  ['the home of the wallet', [home, '/orvelpay/abono', amount, data], true],
  ['a payment over that home', [home, '/orvelpay/pago-qr', amount, data], false],
  ['a checkout', ['/cuentas/pago', amount], false],
  ['the home of the business account', ['/orvelpay/negocio', data], false],
  ['the invitation', [home, '/orvelpay/abono/incentivo', amount], false],
])('a top-up that was opened from %s leads back there, or to the invitation: %j', (_, pages, isInvited) => {
  expect(leaveFrom('/hq', ...pages)).toBe(isInvited)
})
