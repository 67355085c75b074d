/*
 * Checks how a bill's fee is worked out and how the entries of an order depend on the answer of
 * the authorisation. `authoriseEach` is mocked, so each test of the entries sets its answer before
 * it asks `lines` for two bills of 1000 and 2000 pesos.
 */
import {afterEach, expect, test, vi} from 'vitest'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {authoriseEach} from '@/features/payments'
import {accountAt} from '../testAccounts'
import {amountsOf} from './amountsOf'
import {buildBillPaymentLines} from './buildBillPaymentLines'

vi.mock('@/features/payments', () => ({authoriseEach: vi.fn()}))

afterEach(() => void vi.clearAllMocks())

test.each([
  [10_000, 12, 12, [10_120, 120, 0]],
  [10_000, 12, 5, [10_050, 120, 70]],
  // The fee is rounded down: the product is 53.99999999999999.
  [6000, 9, 9, [6053, 53, 0]],
])('%s pesos at %s, now %s', (amount, comision_base, comision_actual, [total, fee, discount]) => {
  // The rates count per thousand. For 10,000 pesos a base of 12 gives a fee of 120, a current rate
  // of 5 adds 50 to the total, and the discount is the difference, 70.
  expect(amountsOf(amount, {comision_base, comision_actual})).toEqual({
    monto: total,
    monto_sin_comision: amount,
    monto_comision: fee,
    monto_descuento_comision: discount,
  })
})

const lines = (kind: PaymentMethod['kind']) =>
  buildBillPaymentLines([accountAt('luz', 1000), accountAt('agua', 2000)], {kind} as PaymentMethod, {
    comision_base: 0,
    comision_actual: 0,
  })

test('each bill has its own authorisation to charge the wallet, and without it nothing is paid', async () => {
  vi.mocked(authoriseEach).mockImplementation(async (_, amounts) => amounts.map(monto => ({monto}) as never))
  expect(await lines('wallet')).toMatchObject([
    {monto: 1000, data_billetera: {monto: 1000}},
    {monto: 2000, data_billetera: {monto: 2000}},
  ])
  // `undefined` means that no authorisation was given, which drops the whole order, not just
  // single bills.
  vi.mocked(authoriseEach).mockResolvedValue(undefined)
  expect(await lines('wallet')).toEqual([])
})

test('cards need no authorisation, and unknown payment methods can’t pay bills', async () => {
  // An empty list is still an answer: the entries are built, and the missing envelope leaves the
  // key out altogether.
  vi.mocked(authoriseEach).mockResolvedValue([])
  const [line] = await lines('oneclick')
  expect(line).not.toHaveProperty('data_billetera')
  expect(await lines('bes')).toEqual([])
  expect(await lines('unknown')).toEqual([])
})
