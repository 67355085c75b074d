import {runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {isOpen, openRoute, returnToRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {PendingWalletAction} from '@/session/links'
import type {OwnWallet} from '@/session/payments/walletStates'
import {dropUser} from '@/session/perUser'
import {hearOfIdentityCheck, isWalletSessionStored} from '@/session/keys/walletSession'
import {getSavedPinOrRequest} from '@/features/pin'
import {openInWallet, openWallet, returnToWallet} from './openWallet'

vi.mock('@/session/keys/walletSession', () => ({
  isWalletSessionStored: vi.fn(async () => true),
  hearOfIdentityCheck: vi.fn(async () => undefined),
}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: vi.fn(async () => ({pinStatus: 'valid', pin: '271828'}))}))

const has = (estadoBilletera: OwnWallet) =>
  runInAction(() => (userDataState.current.usuario.estadoBilletera = estadoBilletera))

beforeEach(() => has('open'))
afterEach(() => {
  vi.clearAllMocks()
  userDataState.forget()
  dropUser()
})

test('who has no wallet gets to open one, whose account has no PIN to choose it, who has no session to prove who they are; neither is asked for a PIN', async () => {
  has('none')
  await openWallet()
  expect(openRoute).toHaveBeenLastCalledWith('/orvelpay/inscripcion')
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
  'who has shown their pictures is not asked for them again while they are looked at (%s)',
  async state => {
    has(state)
    if (state === 'open') vi.mocked(isWalletSessionStored).mockResolvedValueOnce(false)
    vi.mocked(hearOfIdentityCheck).mockResolvedValueOnce('running')
    await openWallet()
    expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay/validando')
  },
)

test('who does not give the PIN stays where they are, and does not meet what they came for another day', async () => {
  vi.mocked(getSavedPinOrRequest).mockResolvedValueOnce({pinStatus: 'cancel', pin: ''})
  await openInWallet(() => {})
  expect(openRoute).not.toHaveBeenCalled()
  expect(PendingWalletAction().isEmpty).toBe(true)
})

test('what somebody wants in the wallet waits until its home is loaded, unless that is open', async () => {
  const action = vi.fn()
  await openInWallet(action)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay')
  expect(action).not.toHaveBeenCalled()
  await PendingWalletAction().run()
  expect(action).toHaveBeenCalledOnce()

  vi.mocked(isOpen).mockImplementation(name => name === '/orvelpay')
  await openInWallet(action)
  expect(action).toHaveBeenCalledTimes(2)
  expect(openRoute).toHaveBeenCalledOnce()
})

test('nobody gets past terms that have to be accepted, by a link say', async () => {
  vi.mocked(isOpen).mockReturnValue(true)
  const action = vi.fn()
  await openInWallet(action)
  await returnToWallet()
  expect(action).not.toHaveBeenCalled()
  expect(vi.mocked(returnToRoute).mock.calls).toEqual([['/orvelpay/terminos'], ['/orvelpay/terminos']])
  expect(PendingWalletAction().isEmpty).toBe(false)
})
