/*
 * Checks how `askSalePrice` turns the back end's response into a price. Each case sends the same
 * sale of 1100 pesos against a prepared response and looks either for the expected fields in the
 * answer or for `lost`. The cases differ in whether the amount to pay, the total and the coupon
 * list are there and can be read.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {askSalePrice} from './preauthoriseSale'

afterEach(() => void vi.unstubAllGlobals())

vi.mock('@/design/questions', () => ({ask: vi.fn()}))

const sale = {
  CodigoEmpresa: 'TINDRA',
  CodigoSitio: '60001',
  CodigoTrx: 'T1',
  MontoTotal: 1100,
  FechaTrx: '',
  CantidadFilas: 1,
  Cupones: 'QR',
  DetalleVenta: [],
}
/**
 * Worth as much as the whole sale. Its response has neither total nor amount to pay, so the total
 * is the request's 1100, and 1100 − 1100 leaves 0 due.
 */
const free = {cuponId: 'C', ValorCupon: 1100, GlosaCupones: 'Agua gratis'}

test.each([
  [
    'as it is told',
    {montoTotal: 1100, pagoTotal: 900, codigoEstadoTransaccion: '1', CUPONES: []},
    {due: 900, couponState: '1'},
  ],
  ['when a coupon pays for everything', {codigoEstadoTransaccion: '1', CUPONES: [free]}, {due: 0, coupons: [free]}],
  [
    'with a state that is a number',
    {pagoTotal: 1100, codigoEstadoTransaccion: 77, CUPONES: []},
    {due: 1100, couponState: '77'},
  ],
])('the price of a sale is read %s', async (_, data, price) => {
  backEnd({consultapreautorizacion: () => data})
  expect(await askSalePrice(sale, undefined)).toMatchObject({kind: 'answer', data: {total: 1100, ...price}})
})

test.each([
  ['a missing list means that no coupon counts', 'QR', undefined],
  ['an unreadable list does not matter without a coupon', '', [{ValorCupon: 'x', cuponId: {}}, 7]],
])('a sale costs what the programme says: %s', async (_, Cupones, CUPONES) => {
  backEnd({consultapreautorizacion: () => ({montoTotal: 1100, pagoTotal: 900, CUPONES})})
  // The response names the amount to pay, so 900 is taken as it stands and no coupon is subtracted
  // from 1100.
  const price = {due: 900, coupons: []}
  expect(await askSalePrice({...sale, Cupones}, undefined)).toMatchObject({kind: 'answer', data: price})
})

test.each([
  ['the response lacks both price and discounts', {montoTotal: 1100}],
  ['it is unknown whether the chosen coupon was accepted', {montoTotal: 1100, pagoTotal: 900, CUPONES: 'QR'}],
  ['the value of the discount is unknown', {montoTotal: 1100, CUPONES: [{cuponId: 'C'}]}],
])('there is no price when %s', async (_, data) => {
  backEnd({consultapreautorizacion: () => data})
  expect(await askSalePrice(sale, undefined)).toMatchObject({kind: 'lost'})
})
