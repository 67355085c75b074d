import {afterEach, expect, test} from 'vitest'
import {userDataState} from '@/session/appState'
import {walletAccount, type PaymentMethod} from '@/session/payments/paymentMethods'
import {dropUser} from '@/session/perUser'
import {checkout} from './CheckoutStore'

afterEach(dropUser)

const method = (kind: PaymentMethod['kind'], favouriteSince: string) =>
  ({code: kind, kind, favouriteSince}) as PaymentMethod

test('what can pay is chosen before: the favourite, else the wallet, and never a blocked one beside a card', () => {
  const chosen = () => {
    checkout().begin([])
    return checkout().selectedMethod?.kind
  }
  userDataState.setPaymentMethods([method('oneclick', '2020'), method('wallet', '2021'), method('bes', '2022')])
  expect(chosen()).toBe('wallet')
  walletAccount().state = 'BLOQUEADA'
  expect(chosen()).toBe('oneclick')
  userDataState.setPaymentMethods([method('wallet', '2021')])
  expect(chosen()).toBe('wallet')
})
