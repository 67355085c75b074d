/*
 * Checks where users end up when they open the wallet, and what becomes of the action or page that
 * waits for it. By default the user has an open wallet, a stored session, no running identity
 * check and a valid PIN, so a test sets only what differs. The outcome is read from the routes,
 * alerts and callbacks. The user's record is shared by the tests and therefore forgotten after
 * each.
 */
import {runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {isOpen, openRoute, returnToRoute} from '@/design/navigation'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {userDataState} from '@/session/appState'
import {PendingWalletAction} from '@/session/links'
import {walletAccount} from '@/session/paymentMethods/paymentMethods'
import type {OwnWallet} from '@/session/paymentMethods/walletStates'
import {dropUser} from '@/session/perUser'
import {forgetPendingSession, isWalletSessionStored, settleIdentityCheck} from '@/session/keys/walletSession'
import {fetchUserRecord} from '@/session/userRecord'
import {getSavedPinOrRequest} from '@/features/pin'
import {goOnToWallet, openInWallet, openWallet, openWalletFor, returnToWallet} from './openWallet'
import {returnToNeed} from './walletNeed'

// Runs the search for another page at once. The wrapper matters: `{answer: undefined}` means that
// only the PIN is needed, whereas a bare `undefined` means that the user has left.
vi.mock('@/design/loading/fetchOnPage', () => ({
  fetchOnPage: vi.fn(async (fetch: () => Promise<unknown>) => ({answer: await fetch()})),
}))
vi.mock('@/session/keys/walletSession', () => ({
  isWalletSessionStored: vi.fn(async () => true),
  settleIdentityCheck: vi.fn(async () => undefined),
  forgetPendingSession: vi.fn(),
}))
vi.mock('@/session/userRecord', () => ({fetchUserRecord: vi.fn()}))
vi.mock('@/features/pin', () => ({
  getSavedPinOrRequest: vi.fn(async () => ({pinStatus: 'valid', pin: '271828'})),
  // Passes the message through, so that the alert's text can be compared with the one in the
  // refusal.
  whyRejected: ({message}: {message: string}) => message,
}))

/**
 * Sets the field by which wayIn and findOtherPage choose the page.
 */
const has = (estadoBilletera: OwnWallet) =>
  runInAction(() => (userDataState.current.usuario.estadoBilletera = estadoBilletera))

beforeEach(() => has('open'))
afterEach(() => {
  vi.clearAllMocks()
  userDataState.forget()
  dropUser()
})

test('without a wallet, a PIN or a session the user is led to create it, and is not asked for a PIN', async () => {
  has('none')
  await openWallet()
  expect(openRoute).toHaveBeenLastCalledWith('/orvelpay/inscripcion')
  // One answer for each of the next two openings. The opening above used none, because
  // findOtherPage does not ask for the session when the state is 'none'.
  vi.mocked(isWalletSessionStored).mockResolvedValueOnce(false).mockResolvedValueOnce(false)
  has('withoutPin')
  await openWallet()
  expect(openRoute).toHaveBeenLastCalledWith('/orvelpay/inscripcion/pin')
  has('open')
  await openWallet()
  expect(openRoute).toHaveBeenLastCalledWith('/orvelpay/inactiva')
  expect(getSavedPinOrRequest).not.toHaveBeenCalled()
})

test.each(['none', 'open'] as const)(
  'while the wallet checks the pictures, the user is not asked for new ones (%s)',
  async state => {
    has(state)
    // With 'none' the session is never asked for, and the queued answer would be left over.
    if (state === 'open') vi.mocked(isWalletSessionStored).mockResolvedValueOnce(false)
    vi.mocked(settleIdentityCheck).mockResolvedValueOnce('running')
    await openWallet()
    expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay/validando')
  },
)

test.each([
  ['', undefined, 'Tu cédula no está vigente.'],
  [
    ', and that the old PIN is still valid',
    'old session',
    'Tu cédula no está vigente.\n\nSigue usando el PIN que ya tenías.',
  ],
])('a user whose identity check was refused reads the reason once%s', async (_, walletSessionToken, message) => {
  // followUpIdentityCheck takes any token here as a sign that the old PIN still works, and adds
  // the second sentence.
  WalletSessionCredentials.walletSessionToken = walletSessionToken
  const refusal = {state: 'RECHAZADA', rejection: '001', message: 'Tu cédula no está vigente.'}
  vi.mocked(settleIdentityCheck).mockResolvedValueOnce(refusal)
  await openWallet()
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({message}))
  expect(forgetPendingSession).toHaveBeenCalledOnce()
})

// Both ways out must reach `pending.drop` in unlockWallet: the first after the search for another
// page, the second in place of it. The rows hold functions because the table is built before any
// test runs, and an answer queued then would go to whichever test came first.
test.each([
  ['without the PIN', () => vi.mocked(getSavedPinOrRequest).mockResolvedValueOnce({pinStatus: 'cancel', pin: ''})],
  ['after leaving a wallet that takes long to open', () => vi.mocked(fetchOnPage).mockResolvedValueOnce(undefined)],
])('%s the user stays on their page, and the waiting action is dropped', async (_, leave) => {
  leave()
  await openInWallet(() => {})
  expect(openRoute).not.toHaveBeenCalled()
  expect(PendingWalletAction().isEmpty).toBe(true)
})

test('what waits for the wallet survives the steps that open it, and not a later visit', async () => {
  const [goOn, action] = [vi.fn(), vi.fn()]
  has('none')
  await openWalletFor(goOn)
  has('withoutPin')
  // Only the first of the two calls below finds no session and opens the PIN page. The second
  // finds one, gets a valid PIN and returns to the need, so no third route is opened.
  vi.mocked(isWalletSessionStored).mockResolvedValueOnce(false)
  await goOnToWallet()
  await goOnToWallet()
  expect(goOn).toHaveBeenCalledOnce()
  expect(vi.mocked(openRoute).mock.calls).toEqual([['/orvelpay/inscripcion'], ['/orvelpay/inscripcion/pin']])

  has('none')
  await openInWallet(action)
  has('open')
  await goOnToWallet()
  expect(openRoute).toHaveBeenLastCalledWith('/orvelpay')
  // goOnToWallet has opened the home but keeps the action, which only `run` would start. The
  // openWallet below counts as a new visit and clears it.
  expect(PendingWalletAction().isEmpty).toBe(false)
  await openWallet()
  expect(PendingWalletAction().isEmpty).toBe(true)
})

test('a page that needs a wallet whose identity check has passed meanwhile gets it, with the new record', async () => {
  has('withoutPin')
  // A stored session together with 'withoutPin' makes findOtherPage load the record again. The
  // mock changes the state just as a fresh record would.
  vi.mocked(fetchUserRecord).mockImplementationOnce(async () => {
    has('open')
    return 'taken'
  })
  // Compares the state inside the callback, because a check after the opening would also pass if
  // the record arrived too late.
  const goOn = vi.fn(() => expect(userDataState.current.usuario.estadoBilletera).toBe('open'))
  await openWalletFor(goOn)
  expect(goOn).toHaveBeenCalledOnce()
  expect(openRoute).not.toHaveBeenCalled()
})

test('a page that needs a blocked wallet waits while its home offers to reactivate it', async () => {
  // isAccountBlocked is evaluated before returnToNeed, so the need is not used up and the last
  // line can still return to it.
  runInAction(() => (walletAccount().state = 'BLOQUEADA'))
  const goOn = vi.fn()
  await openWalletFor(goOn)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay')
  expect(goOn).not.toHaveBeenCalled()
  expect(returnToNeed()).toBe(true)
})

test('an action in the wallet waits until its home is loaded, unless that is open', async () => {
  const action = vi.fn()
  await openInWallet(action)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay')
  expect(action).not.toHaveBeenCalled()
  // Takes the part of the home once it has loaded.
  await PendingWalletAction().run()
  expect(action).toHaveBeenCalledOnce()

  // Answers by name, because openInWallet also asks for the terms page. If that counted as open,
  // the action would be held again.
  vi.mocked(isOpen).mockImplementation(name => name === '/orvelpay')
  await openInWallet(action)
  expect(action).toHaveBeenCalledTimes(2)
  expect(openRoute).toHaveBeenCalledOnce()
})

test('an action that waits for the home of the wallet is dropped when the user follows another link meanwhile', async () => {
  const [first, second] = [vi.fn(), vi.fn()]
  await openInWallet(first)
  vi.mocked(isOpen).mockImplementation(name => name === '/orvelpay')
  // The home is open now, so openInWallet clears the first action before it runs the second, and
  // the `run` below finds nothing.
  await openInWallet(second)
  expect(second).toHaveBeenCalledOnce()
  await PendingWalletAction().run()
  expect(first).not.toHaveBeenCalled()
})

test('no action, for example from a link, gets past terms that have to be accepted', async () => {
  // Makes the home and the terms both count as open, to show that the terms take precedence in
  // openInWallet and returnToWallet alike. The action stays held, since neither call reaches
  // openWallet, which would clear it.
  vi.mocked(isOpen).mockReturnValue(true)
  const action = vi.fn()
  await openInWallet(action)
  await returnToWallet()
  expect(action).not.toHaveBeenCalled()
  expect(vi.mocked(returnToRoute).mock.calls).toEqual([['/orvelpay/terminos'], ['/orvelpay/terminos']])
  expect(PendingWalletAction().isEmpty).toBe(false)
})
