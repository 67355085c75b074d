import {afterEach, expect, test} from 'vitest'
import {userDataState} from '../appState'
import {paymentSelection, setUserPaymentMethods} from './paymentSelection'
import {dropUser} from '../perUser'
import type {PaymentMethod} from './paymentMethods'

const method = (code: string, favouriteSince = '1970-01-01 00:00:00') => ({code, favouriteSince}) as PaymentMethod

afterEach(() => {
  dropUser()
  userDataState.forget()
})

test('pays with the last favourite, else with the first, until the person chooses', () => {
  expect(paymentSelection().method).toBeUndefined()
  setUserPaymentMethods([method('a'), method('b')])
  expect(paymentSelection().method).toMatchObject({code: 'a'})
  setUserPaymentMethods([method('a'), method('b', '2026-01-02 10:00:00'), method('c', '2026-01-03 09:00:00')])
  expect(paymentSelection().method).toMatchObject({code: 'c'})
  paymentSelection().choose(method('a'))
  expect(paymentSelection().method).toMatchObject({code: 'a'})
})
