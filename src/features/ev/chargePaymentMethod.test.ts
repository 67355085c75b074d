import {expect, test} from 'vitest'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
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
  ['somebody has chosen one', 'B', [wallet, bank, visa], 'B'],
  ['the last one used can pay', '', [visa, amex], 'A'],
  ['the last one used is the wallet', '', [wallet, bank, visa, amex], 'A'],
  ['another phone has taken away what was chosen', 'X', [bank, amex], 'A'],
  ['none can pay', '', [wallet, bank], undefined],
])('when %s', (_, code, methods, expected) => {
  expect(chargePaymentMethod({code}, methods)?.code).toBe(expected)
})
