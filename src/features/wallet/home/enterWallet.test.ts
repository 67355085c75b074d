/*
 * Checks what entering the wallet opens, closes and runs for different results of the refresh.
 * `enterWallet` and the holder of the waiting action are real, while navigation, the store and the
 * prompts are mocked. Each test fills the store through `answer`, enters, and then looks at the
 * recorded navigation and at whether the waiting action ran.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {closeRoute, currentPageName, openRoute, replaceRoute} from '@/design/navigation'
import {PendingWalletAction} from '@/session/links'
import {dropUser} from '@/session/perUser'
import type {WalletRefresh} from '../WalletStore'
import {enterWallet} from './enterWallet'

vi.mock('@/design/navigation', () => ({
  closeRoute: vi.fn(),
  closeService: vi.fn(),
  currentPageName: vi.fn(() => '/orvelpay'),
  // Only the home counts as open. The reload therefore goes on past its check for an open home,
  // and the terms page is still there to be opened.
  isOpen: (name: string) => name === '/orvelpay',
  openOver: (open: () => unknown) => open(),
  openRoute: vi.fn(),
  openRoutes: () => [{name: '/orvelpay'}],
  replaceRoute: vi.fn(),
  returnToRoute: vi.fn(),
}))
// Always ready, so no test takes the early exit of `enterWallet`.
vi.mock('../payment/authoriseWalletPayment', () => ({isWalletReady: async () => true}))
vi.mock('../openWallet', () => ({}))
vi.mock('../charges/messages/messagesApi', () => ({fetchMessages: async () => undefined}))
vi.mock('../WalletStore', () => ({wallet: () => store}))
vi.mock('./homePrompts', () => ({runHomePrompts: vi.fn()}))

/**
 * One object serves all tests: `answer` overwrites its fields, and the mocked `wallet()` returns
 * it with whatever the current test has put there.
 */
const store = vi.hoisted(() => ({}))
const wanted = vi.fn()

/**
 * The defaults describe an account that can be used and has no new terms, so a test names only
 * what differs. Home data is present before the refresh, which keeps the dialogs for a failed
 * first load out of these tests.
 */
function answer(
  outcome: WalletRefresh,
  state = 'ACTIVA',
  terms: {requiereActualizar: boolean; modalBloqueante?: boolean} = {requiereActualizar: false},
) {
  Object.assign(store, {
    home: {usuario: {actualizacionTerminosCondiciones: terms}},
    personalAccount: {cuentaEstadoOrvel: state},
    refresh: async () => outcome,
    chooseTopUpCard: () => {},
  })
}

// Every test starts with `wanted` waiting, so "not called" means that it was held back or dropped.
beforeEach(() => PendingWalletAction().hold(wanted))
afterEach(() => {
  // Empties the call records, so that expectations such as `toHaveBeenCalledOnce` count a single
  // test.
  vi.clearAllMocks()
  dropUser()
})

test('the home runs the waiting action, unless the user was on a page of another service when it had loaded', async () => {
  answer('ready')
  // Gives one answer only: the next question for the current page finds another service, and later
  // ones find the wallet again.
  const leave = () => vi.mocked(currentPageName).mockReturnValueOnce('/ayuda')
  leave()
  await enterWallet()
  // The second entry stays in the wallet. It shows that the first one dropped the action for good
  // and didn't just postpone it.
  await enterWallet()
  expect(wanted).not.toHaveBeenCalled()

  const next = vi.fn()
  const refresh = async () => {
    // `reloadWalletHome` notes the waiting action before it refreshes and drops only that one.
    // `next` arrives during the refresh, so it survives and runs at the following entry.
    leave()
    // The user scans another code while the home that they have left is still loading.
    PendingWalletAction().hold(next)
    return 'ready'
  }
  Object.assign(store, {refresh})
  await enterWallet()
  expect(next).not.toHaveBeenCalled()
  answer('ready')
  await enterWallet()
  expect(next).toHaveBeenCalledOnce()
})

test('without the PIN the user does not see the stored data', async () => {
  answer('cancelled')
  await enterWallet()
  expect(closeRoute).toHaveBeenCalledOnce()
  expect(wanted).not.toHaveBeenCalled()
})

test.each([
  ['a blocked account', 'ready', 'BLOQUEADA', 'reactivate'],
  ['a session that was closed from another phone', 'closed', 'ACTIVA', 'recover'],
] as const)('%s opens the page on which the user can use the wallet again', async (_, outcome, state, wayOut) => {
  answer(outcome, state)
  await enterWallet()
  // Either way of opening will do, but the two together must have opened the state page exactly
  // once.
  const opened = [...vi.mocked(replaceRoute).mock.calls, ...vi.mocked(openRoute).mock.calls]
  expect(opened).toEqual([['/orvelpay/estado', expect.objectContaining({wayOut})]])
  expect(wanted).not.toHaveBeenCalled()
})

// Only an explicit `false` makes new terms harmless, so a missing value has to block as well.
test.each([
  ['terms that block the wallet', true],
  ['terms that may block the wallet', undefined],
])('%s are shown before the waiting action runs', async (_, modalBloqueante) => {
  answer('ready', 'ACTIVA', {requiereActualizar: true, modalBloqueante})
  await enterWallet()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay/terminos')
  expect(wanted).not.toHaveBeenCalled()
  // The action is still held, ready to run once the terms are accepted.
  expect(PendingWalletAction().isEmpty).toBe(false)
})
