/*
 * Checks the text and JSON forms of records against literal strings, since labels, order and
 * punctuation must stay as they are. Each row builds its text while the table is set up; the test
 * body only compares.
 */
import {expect, test} from 'vitest'
import {eitherText, jsonWriters, keyValueText, textForms} from './textForms'

// The rows cover the edge cases: a missing key such as `activeParking` is written as null, an
// empty `logo` stays empty, an array gets brackets, and `CommerceData` has no closing bracket. A
// right value wins over a left one.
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
    jsonWriters.value({action: 'a', value: 1, maxValue: 2, type: 't'}),
    '{"value":1,"maxValue":2,"type":"t","action":"a"}',
  ],
])('a record is written as %s', (text, expected) => {
  expect(text).toBe(expected)
})

// Both forms open with "VentaEnIsla(", so only the last key and the space before the bracket tell
// them apart.
test('the two kinds of island sale end differently', () => {
  expect(textForms.VentaEnIsla({})).toMatch(/NombreCliente: null\)$/)
  expect(textForms.VentaEnIslaQr({})).toMatch(/sucursal_id: null \)$/)
})
