import {afterEach, expect, test} from 'vitest'
import {dropUser} from '../perUser'
import {attendantMethod, canPay, readPaymentMethod, walletAccount, type Payee} from './paymentMethods'
import {walletStateOf} from './walletStates'

const record = {
  CodigoFormaPago: 'x',
  TipoFormaPago: 'ONECLICK',
  descripcion_3: 'Visa',
  descripcion_2: '6623',
  favorita: '1970-01-01 00:00:00',
  descripcion_1: 'Crédito',
}
const method = (TipoFormaPago: string) => readPaymentMethod({...record, TipoFormaPago})

afterEach(dropUser)

test('a payment method needs its code, and no description', () => {
  expect(readPaymentMethod(record)).toEqual({
    code: 'x',
    kind: 'oneclick',
    name: 'Visa',
    lastDigits: '6623',
    favouriteSince: '1970-01-01 00:00:00',
    description: 'Crédito',
  })
  expect(readPaymentMethod({...record, descripcion_1: undefined}).description).toBeUndefined()
  expect(() => readPaymentMethod({...record, CodigoFormaPago: undefined})).toThrow()
})

test.each<[Payee, string[]]>([
  ['bills', ['BILLETERA', 'ONECLICK']],
  ['charging', ['ONECLICK']],
  ['fuel', ['BILLETERA', 'ONECLICK', 'BANES']],
  ['moneyAbroad', ['BILLETERA']],
  [['bes'], ['BANES']],
])('%s takes %s and nothing that is new to the app', (payee, taken) => {
  const kinds = ['BILLETERA', 'ONECLICK', 'BANES', 'oneclick', 'CRIPTO']
  expect(kinds.filter(kind => canPay(payee, method(kind)))).toEqual(taken)
})

test('a wallet that is closed, blocked or not on this phone can’t pay; the attendant can always be paid', () => {
  for (const state of ['CERRADA', 'BLOQUEADA_DURO', 'INACTIVO', 'REFRESH', '']) {
    walletAccount().state = walletStateOf(state)
    expect(canPay('fuel', method('BILLETERA'))).toBe(false)
  }
  expect(canPay('fuel', method('ONECLICK'))).toBe(true)
  expect(canPay('fuel', attendantMethod)).toBe(true)
})
