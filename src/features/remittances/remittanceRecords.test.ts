import {expect, test} from 'vitest'
import {destinationOption, nameKeys, recipient, sentAt, simulation, transfer} from './remittanceRecords'

const destination = {pais_destino_modalidad_destino_moneda_destino: 'PER'}
const sent = {...destination, transaccion_id: 't-1'}
const voucher = {datos_destinatario: {fecha_transaccion: 200}}

test.each([
  ['the transfer', {fecha_transaccion: 100, body_voucher: voucher}, 100],
  ['the receipt alone', {body_voucher: voucher}, 200],
  ['neither', {}, undefined],
])('the date of a transfer comes from %s', (_, dates, at) => {
  const read = transfer({...sent, ...dates})
  expect(sentAt(read)).toBe(at)
  expect(read).toMatchObject({estado_remesa: undefined, monto: undefined, body_tracking: {estados: []}})
})

const price = {
  simulacion_id: 's',
  cantidad_a_convertir: '49.000',
  tipo_cambio: '252,4',
  monto_recibe: '190',
  moneda_destino: 'PEN',
}

test.each(['50.000', '1.500.000', '50000'])('a price of %s can be paid', monto => {
  expect(simulation({...price, monto})).toMatchObject({monto, comision: undefined})
})

test.each([undefined, '', '0', '50000.00', '50,5'])('a price of %j can’t be read', monto => {
  expect(() => simulation({...price, monto})).toThrow(/expected/)
})

test('a recipient with unreadable form data is rejected, because orders send all of it', () => {
  const data = (personales?: unknown) => ({...destination, destinatario_id: 'rosa', datos_formulario: {personales}})
  expect(recipient(data([{key: 'mail'}])).datos_formulario.personales).toEqual([{key: 'mail', value: ''}])
  expect(() => recipient(data([{key: 'id', value: '1'}, {value: '2'}]))).toThrow(/key/)
  expect(() => recipient({...data(), datos_formulario: undefined})).toThrow(/datos_formulario/)
})

test('a name that the record leaves out is taken from the recipient’s form', () => {
  const personales = [
    {key: nameKeys.firstName, value: 'Rosa'},
    {key: nameKeys.lastName, value: 'Quispe'},
  ]
  const record = {...destination, destinatario_id: 'rosa', datos_formulario: {personales}}
  expect(recipient(record)).toMatchObject({nombre_destinatario: 'Rosa', apellido_destinatario: 'Quispe'})
  expect(recipient({...record, nombre_destinatario: 'Mamá'})).toMatchObject({nombre_destinatario: 'Mamá'})
})

test('a bank without a name is shown by its code, and one without a code is left out', () => {
  const validaciones = {valores_permitidos: [{key: 'BCP'}, {value: 'Interbank'}]}
  const {formulario_destinatario: form} = destinationOption({
    ...destination,
    moneda_destino: 'PEN',
    pais_destino: 'PER',
    modalidad_destino: 'BANK_ACCOUNT',
    formulario_destinatario: {BANCARIO: [{validaciones}]},
  })
  expect(form.BANCARIO[0]!.validaciones.valores_permitidos).toEqual([{key: 'BCP', value: 'BCP'}])
})

test('a destination needs its kind of payout, but not its explanations', () => {
  const option = {...destination, moneda_destino: 'PEN', pais_destino: 'PER', formulario_destinatario: {}}
  expect(destinationOption({...option, modalidad_destino: 'CASH_PICKUP', banner: {mensaje: 'Hola'}})).toMatchObject({
    modalidad_destino: 'cashPickup',
    estado: 'enabled',
    monto_minimo: undefined,
    banner: undefined,
  })
  expect(() => destinationOption(option)).toThrow(/modalidad_destino/)
})
