/*
 * Checks how a charge is split and which amounts are accepted, with a wallet store filled by hand.
 * Each test starts with room for 1,000,000 − 900,000 = 100,000 in the account, so the transfer
 * limit of 50,000 is what applies first.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {dropUser} from '@/session/perUser'
import type {WalletHomeInfo} from '../walletData'
import {wallet} from '../WalletStore'
import {splitChargeAmount, validateChargeAmount} from './chargeAmount'

// Empty modules, so that importing the wallet store does not bring in the real PIN and network
// code.
vi.mock('@/features/pin', () => ({}))
vi.mock('@/network/wallet', () => ({}))

const [ana, luis, eva] = ['Ana', 'Luis', 'Eva'].map(name => ({name, phone: name}))
const me = {name: 'Yo', phone: 'yo', isMe: true}

beforeEach(() => {
  const account = {tipoCuenta: 'natural', cuentaSaldo: 900_000, saldoMaximo: 1_000_000}
  const limites = {transferenciasinternas: {minimo: 1, maximo: 50_000, firstMax: 0}}
  wallet().homeData.set({cuentas: [account], configuracion: {limites}} as unknown as WalletHomeInfo)
})
afterEach(dropUser)

test('shares add up to the amount; the user’s own comes first and includes the odd peso', () => {
  const shares = splitChargeAmount(10_000, [ana!, luis!, me])
  expect(shares.map(({name, pesos}) => [name, pesos])).toEqual([
    ['Yo', 3334],
    ['Ana', 3333],
    ['Luis', 3333],
  ])
})

test.each([
  ['nothing', 0, [ana], {hint: 'Monto mínimo de cobro $1', isValid: false}],
  ['less than a peso each', 2, [ana, luis, eva], {hint: 'Monto mínimo de cobro $3', isValid: false}],
  ['more than the limit', 50_001, [ana], {hint: 'El máximo a cobrar es $50.000', isValid: false}],
  ['one person', 5000, [ana], {hint: 'Ingresa un monto', isValid: true, total: 5000}],
  ['three people', 10_000, [ana, luis, eva], {hint: 'Enviarás 3 cobros de $3.333', isValid: true, perPerson: 3333}],
  [
    'three people including the user',
    10_000,
    [ana, luis, me],
    {hint: 'Enviarás 2 cobros de $3.333', total: 6666, perPerson: 3334},
  ],
])('a charge of %s', (_, amount, participants, summary) => {
  // In the last row each share is 3,333 and the user's own takes the odd peso, 3,334, which leaves
  // 10,000 − 3,334 = 6,666 for the contacts.
  expect(validateChargeAmount(amount, participants as (typeof me)[])).toMatchObject(summary)
})

test('the maximum of a charge is what the account can still hold', () => {
  // Leaves room for 1,000, now below the transfer limit, so 1,001 is one peso too many.
  wallet().homeData.set({...wallet().home!, cuentas: [{...wallet().accounts[0]!, cuentaSaldo: 999_000}]})
  expect(validateChargeAmount(1001, [ana!]).hint).toBe('El máximo a cobrar es $1.000')
})
