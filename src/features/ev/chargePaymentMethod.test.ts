import {expect, test} from 'vitest'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {chargePaymentMethod} from './chargePaymentMethod'

const method = (code: string, kind: PaymentMethod['kind'], favouriteSince = ''): PaymentMethod => ({
  code,
  kind,
  favouriteSince,
  description: '',
  lastDigits: '',
  name: '',
})
const wallet = method('W', 'wallet', '2026-05-01 10:00:00')
const bank = method('B', 'bes')
const visa = method('V', 'oneclick', '1970-01-01 00:00:00')
const amex = method('A', 'oneclick', '2026-03-01 10:00:00')

test.each([
  ['somebody has chosen one', bank, [wallet, bank, visa], 'B'],
  ['the last one used can pay', undefined, [visa, amex], 'A'],
  ['the last one used is the wallet', undefined, [wallet, bank, visa, amex], 'A'],
  ['another phone has taken away what was chosen', visa, [bank, amex], 'V'],
  ['none can pay', undefined, [wallet, bank], undefined],
])('when %s', (_, chosen, methods, expected) => {
  expect(chargePaymentMethod(chosen, methods)?.code).toBe(expected)
})
