/*
 * Renders the checkout's payment methods with one wallet and finds its tile by role and accessible
 * name, which differ with the balance setting and the wallet's state. Settings, account and user
 * data are shared by the app, so they are changed before rendering and put back after each test.
 */
import {cleanup, screen} from '@testing-library/react'
import {afterEach, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {walletAccount, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {appRemoteSettings} from '@/session/remoteSettings'
import {CheckoutMethods} from './CheckoutMethods'

// The tile has its final look before the wallet's state and code arrive, so that nothing below it moves.
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({refreshWalletState: () => new Promise(() => {})}))
vi.mock('@/features/wallet/funding/balancePanel', () => new Promise(() => {}))

afterEach(() => {
  cleanup()
  userDataState.forget()
  walletAccount().state = 'ACTIVA'
  appRemoteSettings.walletBalancePanel = false
})

const wallet = {code: '1', kind: 'wallet', name: 'Orvel Pay', lastDigits: ''} as PaymentMethod

// `isOn` and `isClosed` set up the shared state; what remains of the options goes to the component
// as props. With `hasOptionalBalance` and the setting off, `pesos` is withheld from the tile, so
// its name is plain "Orvel Pay" though 1000 is passed.
test.each([
  ['shows its balance in every checkout', {}, 'radio', 'Pagar con Orvel Pay'],
  ['shows none at a till where the settings want none', {hasOptionalBalance: true}, 'radio', 'Orvel Pay'],
  ['shows it at a till where they want it', {hasOptionalBalance: true, isOn: true}, 'radio', 'Pagar con Orvel Pay'],
  ['says at every till how to get it back', {hasOptionalBalance: true, isClosed: true}, 'link', 'Recupera tu cuenta.'],
])('the wallet %s', async (_, {isOn = false, isClosed = false, ...options}: Record<string, boolean>, role, name) => {
  appRemoteSettings.walletBalancePanel = isOn
  if (isClosed) walletAccount().state = 'INACTIVO'
  userDataState.setPaymentMethods([wallet])
  showPage(<CheckoutMethods payee="fuel" chosen={wallet} onChoose={() => {}} pesos={1000} {...options} />)
  await screen.findByRole(role, {name})
})
