/*
 * Tests which payment method a checkout selects, when it lets the user pay and which accounts it
 * still contains. The tests change the user's data, the remote settings and the bills store after
 * a checkout was created, and expect its computed values to follow.
 */
import {afterEach, expect, test} from 'vitest'
import {userDataState} from '@/session/appState'
import {walletAccount, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {dropUser} from '@/session/perUser'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {bills} from '../BillsStore'
import {accountAt, noFees} from '../testAccounts'
import {CheckoutStore} from './CheckoutStore'

// The settings object is shared by all tests, so the one value that a test changes is put back.
afterEach(() => {
  servicesPayRemoteSettings.cardProcessorAsMethod = true
  dropUser()
})

/**
 * The code equals the kind, because the store finds the chosen method again by its code.
 */
const method = (kind: PaymentMethod['kind'], favouriteSince: string) =>
  ({code: kind, kind, favouriteSince}) as PaymentMethod

test('a method that can pay is preselected: the favourite, else the wallet, but no blocked wallet if there is a card', () => {
  // The preselection happens in the constructor, so each check needs a new store.
  const chosen = () => new CheckoutStore().selectedMethod?.kind
  userDataState.setPaymentMethods([method('oneclick', '2020'), method('wallet', '2021'), method('bes', '2022')])
  expect(chosen()).toBe('wallet')
  walletAccount().state = 'BLOQUEADA'
  // The blocked wallet drops out of the methods that can pay, which leaves the card. Further down
  // it is the only method and is selected all the same, as the last resort.
  expect(chosen()).toBe('oneclick')
  userDataState.setPaymentMethods([method('wallet', '2021')])
  expect(chosen()).toBe('wallet')
})

test('a method that is no longer offered can’t pay, and no other one is selected in its place', () => {
  // Without known fees canPay would be false from the start and the test would prove nothing.
  bills().fees = noFees
  const [card, wallet] = [method('oneclick', '2022'), method('wallet', '2021')]
  userDataState.setPaymentMethods([card, wallet])
  const checkout = new CheckoutStore([accountAt('luz')])
  expect(checkout).toMatchObject({selectedMethod: card, canPay: true})
  // The card is still among the user's methods here but no longer offered; further down it is
  // offered again but gone from the methods. Both must block the payment.
  servicesPayRemoteSettings.cardProcessorAsMethod = false
  expect(checkout).toMatchObject({selectedMethod: undefined, canPay: false})
  servicesPayRemoteSettings.cardProcessorAsMethod = true
  userDataState.setPaymentMethods([wallet])
  expect(checkout.canPay).toBe(false)
})

test('the user can’t pay before the fee is known', () => {
  userDataState.setPaymentMethods([method('oneclick', '2022')])
  const checkout = new CheckoutStore([accountAt('luz', 10_000)])
  expect(checkout).toMatchObject({totals: undefined, amount: undefined, canPay: false})
  // The bill of 10,000 becomes 10,100, so the fee is 100. That follows comision_actual at 10; the
  // base of 15 would give 150 at the same rate.
  bills().fees = {...noFees, ONECLICK: {comision_base: 15, comision_actual: 10}}
  expect(checkout).toMatchObject({amount: 10_100, canPay: true})
})

test('a checkout that was left open no longer contains what another one or another phone has paid meanwhile', () => {
  bills().fees = noFees
  userDataState.setPaymentMethods([method('oneclick', '2022')])
  const [luz, gas, agua] = [accountAt('luz'), accountAt('gas'), accountAt('agua')]
  const checkout = new CheckoutStore([luz, gas, agua])
  // agua comes back without a debt, as after a payment on another phone, while luz is noted as
  // paid on this one. Only gas remains, and the subtotal shrinks with the list.
  bills().savedAccounts.set([accountAt('agua', 0), accountAt('gas')])
  bills().notePayment(luz, luz.monto)
  expect(checkout).toMatchObject({accounts: [gas], subtotal: gas.monto, canPay: true})
  // With the last account paid the list is empty, and that alone blocks the payment although
  // method and fee are in order.
  bills().notePayment(gas, gas.monto)
  expect(checkout.canPay).toBe(false)
})
