/*
 * Pins how a receipt's amounts are read when they are zero, fractional, missing or malformed.
 */
import {expect, test} from 'vitest'
import {pointsIn, purchaseReceipt} from './purchaseReceipt'

/**
 * Supplies the required fields, so that each case names only the one it is about.
 */
const read = (fields: object) =>
  purchaseReceipt({codigoTx: 'T1', codigoEmpresa: 'TINDRA', FechaTrx: '2026-12-30T12:00:00', ...fields})

test.each([
  ['0 points', [{ValorPuntos: 0}], 0],
  ['lines with decimals', [{ValorPuntos: 120.7}, {ValorPuntos: 30}], 150],
  ['a line without its points', [{ValorPuntos: 30}, {}], undefined],
])('the points of a purchase with %s', (_, PuntosOrvel, points) => {
  expect(pointsIn(read({PuntosOrvel}).PuntosOrvel ?? [])).toBe(points)
})

// A missing amount means 0, but an unreadable one stays `undefined` and is not mistaken for
// "nothing compensated".
test.each([
  [undefined, 0],
  [null, 0],
  ['12.000', undefined],
])('HuellaCarbono %j means that %s pesos were compensated', (HuellaCarbono, pesos) => {
  expect(read({HuellaCarbono}).HuellaCarbono).toBe(pesos)
})
