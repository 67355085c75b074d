/*
 * Checks when authoriseMethod asks for the wallet PIN and what it returns. An object means that
 * the payment may go on, with a seal in `wallet` if a PIN was needed; undefined means that it must
 * stop. The wallet feature and the fetch of payment methods are mocked, while the wallet account
 * is the real shared object, whose state the tests set directly.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {openRoute} from '@/design/navigation'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {walletAccount, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {authoriseWalletPayments} from '@/features/wallet'
import {authoriseMethod} from './authoriseMethod'

vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))
vi.mock('@/session/keys/walletSession', () => ({isWalletSessionStored: async () => true}))
// Stored session, ready wallet and granted access are fixed, so the outcomes depend on the
// account's state and the PIN result.
vi.mock('@/features/wallet', () => ({
  authoriseWalletPayments: vi.fn(),
  isWalletReady: async () => true,
  requireWallet: async () => true,
}))

const wallet = {kind: 'wallet'} as PaymentMethod
const seal = {} as never

// Tests change the shared state and the mocks' call counts, so both are reset; the default is an
// active wallet and an accepted PIN.
beforeEach(() => {
  vi.clearAllMocks()
  walletAccount().state = 'ACTIVA'
  vi.mocked(authoriseWalletPayments).mockResolvedValue({kind: 'authorised', envelopes: [seal]})
})

test('cards and free purchases need no PIN; later automatic charges need it', async () => {
  expect(await authoriseMethod({kind: 'oneclick'} as PaymentMethod, 500)).toEqual({wallet: undefined})
  expect(await authoriseMethod(wallet, 0)).toEqual({wallet: undefined})
  // Has to come before the subscription call, which does request the PIN although the amount is 0.
  expect(authoriseWalletPayments).not.toHaveBeenCalled()
  expect(await authoriseMethod(wallet, 0, {isSubscription: true})).toEqual({wallet: seal})
})

test('for a wallet that cannot pay the caller shows its own message, and no PIN is requested', async () => {
  const tellClosed = vi.fn()
  // The mocked fetch leaves the state alone, so the wallet is still unable to pay after being
  // asked again.
  for (const state of ['BLOQUEADA', 'CERRADA', 'INACTIVO', 'REFRESH'] as const) {
    walletAccount().state = state
    expect(await authoriseMethod(wallet, 500, {tellClosed})).toBeUndefined()
  }
  // Once for each of the four states.
  expect(tellClosed).toHaveBeenCalledTimes(4)
  expect(authoriseWalletPayments).not.toHaveBeenCalled()
})

test('a wallet that was opened again meanwhile can pay', async () => {
  walletAccount().state = 'BLOQUEADA'
  // The state changes only during the fetch, so the seal proves that it is read again afterwards.
  vi.mocked(fetchPaymentMethods).mockImplementationOnce(async () => {
    walletAccount().state = 'ACTIVA'
    return true
  })
  expect(await authoriseMethod(wallet, 500, {tellClosed: vi.fn()})).toEqual({wallet: seal})
})

test('closing the PIN page shows no message; an ended session shows how to recover the wallet', async () => {
  // The results are used up in order: the first call below is cancelled, the second finds the
  // session closed.
  vi.mocked(authoriseWalletPayments).mockResolvedValueOnce({kind: 'cancelled'}).mockResolvedValueOnce({kind: 'closed'})
  expect(await authoriseMethod(wallet, 500)).toBeUndefined()
  expect(openRoute).not.toHaveBeenCalled()
  expect(fetchPaymentMethods).not.toHaveBeenCalled()
  expect(await authoriseMethod(wallet, 500)).toBeUndefined()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay/inactiva')
  // The checkout below then shows the wallet as closed.
  expect(fetchPaymentMethods).toHaveBeenCalledOnce()
})
