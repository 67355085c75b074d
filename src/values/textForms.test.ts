import {expect, test} from 'vitest'
import {accountDataText, eitherText, jsonForms, keyValueText, textForms} from './textForms'

test.each([
  [
    textForms.Car({alias: 'Auto', patente: 'ABCD12', hasActiveParking: false}),
    'Car(alias: Auto, patente: ABCD12, hasActiveParking: false, activeParking: null)',
  ],
  [textForms.P2PParticipant({name: 'Ana', amount: 500, isMe: true}), 'name: Ana, amount: 500, isMe: true'],
  [
    textForms.CommerceData({id_comercio: 1, nombre_comercio: 'Fogón', logo: '', fidelidad_codigo_empresa: 'F'}),
    'CommerceData(id_comercio: 1, nombre_comercio: Fogón, logo: , fidelidad_codigo_empresa: F',
  ],
  [
    textForms.Descuentos({discountAmount: [1, 2]}),
    'Descuentos(discountAmount: [1, 2], discount: null, currencycode: null)',
  ],
  [eitherText({}), 'Right: null'],
  [eitherText({left: 'no'}), 'Left: no'],
  [eitherText({left: 'no', right: 1}), 'Right: 1'],
  [keyValueText('saldo', 5), 'saldo: 5'],
  [
    jsonForms.value({action: 'a', value: 1, maxValue: 2, type: 't'}),
    '{"value":1,"maxValue":2,"type":"t","action":"a"}',
  ],
  [
    accountDataText({name: 'Ana Soto', rut: '156428175', bank: 'Banco', number: '123', mail: 'ana@correo.cl'}),
    'Ana Soto\n15.642.817-5\nBanco\nCuenta Vista\n123\nana@correo.cl',
  ],
])('a record reads %s', (text, expected) => {
  expect(text).toBe(expected)
})

test('the two sales of an island differ in their ends', () => {
  expect(textForms.VentaEnIsla({})).toMatch(/NombreCliente: null\)$/)
  expect(textForms.VentaEnIslaQr({})).toMatch(/sucursal_id: null \)$/)
})
