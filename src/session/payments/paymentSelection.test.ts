import {afterEach, expect, test} from 'vitest'
import {userDataState} from '../appState'
import {paymentSelection, setUserPaymentMethods} from './paymentSelection'
import {dropUser} from '../perUser'
import type {PaymentForm} from '../userData'

const method = (CodigoFormaPago: string, favorita = '1970-01-01 00:00:00') =>
  ({CodigoFormaPago, favorita}) as PaymentForm

afterEach(() => {
  dropUser()
  userDataState.forget()
})

test('pays with the last favourite, else with the first, until the person chooses', () => {
  expect(paymentSelection().method).toBeUndefined()
  setUserPaymentMethods([method('a'), method('b')])
  expect(paymentSelection().method).toMatchObject({CodigoFormaPago: 'a'})
  setUserPaymentMethods([method('a'), method('b', '2026-01-02 10:00:00'), method('c', '2026-01-03 09:00:00')])
  expect(paymentSelection().method).toMatchObject({CodigoFormaPago: 'c'})
  paymentSelection().choose(method('a'))
  expect(paymentSelection().method).toMatchObject({CodigoFormaPago: 'a'})
})
