/*
 * Checks the classification with a table of codes and the kinds expected for them, including codes
 * just inside and just outside the permitted lengths.
 */
import {expect, test} from 'vitest'
import {classifyScanCode} from './classifyScanCode'

// Some rows depend on the order of the rules: the first contains the texts of two rules, and
// `412345` fits both the length of six and the leading 4.
test.each([
  ['https://enlace.example/referidoscomrAB12?loginqr', 'referral'],
  ['https://enlace.example/loginqr?link=x', 'loginQr'],
  ['0123456789abcdeF', 'physicalCardQr'],
  ['4123456789abcdeg', 'island'],
  ['ABC123', 'zumbra'],
  ['412345', 'zumbra'],
  ['0ABC1234', 'zumbra'],
  ['1ABC1234', 'numerals'],
  ['1ABC12345', 'unknown'],
  ['31234567', 'zizudi'],
  ['41234567890123456789', 'island'],
  ['51234567', 'prime'],
  ['e1234567', 'unknown'],
  ['E12345678', 'ambrel'],
  ['e123456789012', 'ambrel'],
  ['e1234567890123', 'unknown'],
  ['612345678', 'cardTransaction'],
  ['  d1234567  ', 'cashPaymentWithdrawal'],
  ['B123456', 'nimboExpress'],
  ['b1234567', 'unknown'],
  ['https://enlace.example/billeteracobroqr?mensajeId=7', 'qrPayAndCharge'],
  ['https://enlace.example/pago_qr?qr_id=7', 'fogonBurger'],
  ['https://enlace.example/pago_qr', 'unknown'],
  ['q1234567', 'fogonBurger'],
  ['       ', 'unknown'],
])('%j is a code of the kind %s', (code, kind) => {
  expect(classifyScanCode(code)).toBe(kind)
})
