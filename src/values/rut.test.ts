import {expect, test} from 'vitest'
import {formatRut, isValidRut, pastedRut, typedRut} from './rut'

test.each([
  ['123456785', true],
  ['123456784', false],
  ['1234567', false],
  ['14569484K', false],
  ['10000013K', true],
  ['10000013k', true],
  ['00000000', false],
  ['12.345.678-5', false],
])('%s: %s', (rut, isValid) => expect(isValidRut(rut)).toBe(isValid))

test.each([
  ['123456785', '12.345.678-5'],
  ['12.345.678-5', '12.345.678-5'],
  ['12345678', '1.234.567-8'],
  ['1234567', '1234567'],
  ['--------', ''],
])('%s is written %s', (text, written) => expect(formatRut(text)).toBe(written))

test.each([
  ['K123', ''],
  ['10.000.013-k5', '10.000.013-k'],
])('a RUT field with the input "%s" keeps "%s"', (text, kept) => expect(typedRut(text)).toBe(kept))

test.each([
  ['RUT: 12.345.678-5', '12.345.678-5'],
  ['12.345.678–5', '12.345.678-5'],
  ['12 345 678-5', '12 345 678-5'],
  ['10000013k ', '10000013k'],
  // The details of a bank account, as people send them.
  ['Ana Soto\nCuenta Vista 911112222\nRUT 12.345.678-5\nana@correo.cl', '12.345.678-5'],
  // A RUT with a wrong check digit is pasted, too, because the field then shows an error.
  ['RUT 12.345.678-4', '12.345.678-4'],
  // The RUT was pasted behind the "12" that the field contained.
  ['1212.345.678-5', '12.345.678-5'],
  ['12.345', '12.345'],
  ['Departamento 32', undefined],
])('"%s" is pasted as "%s"', (text, rut) => expect(pastedRut(text)).toBe(rut))
