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
const free = {cuponId: 'C', ValorCupon: 1100, GlosaCupones: 'Agua gratis'}

test.each([
  [
    'as it is told',
    {montoTotal: 1100, pagoTotal: 900, codigoEstadoTransaccion: '1', CUPONES: []},
    {due: 900, couponState: '1'},
  ],
  ['where a coupon pays all of it', {codigoEstadoTransaccion: '1', CUPONES: [free]}, {due: 0, coupons: [free]}],
  [
    'with a state that is a number',
    {pagoTotal: 1100, codigoEstadoTransaccion: 77, CUPONES: []},
    {due: 1100, couponState: '77'},
  ],
])('the price of a sale is read %s', async (_, data, price) => {
  backEnd({consultapreautorizacion: () => data})
  expect(await askSalePrice(sale, undefined)).toMatchObject({kind: 'answer', data: {total: 1100, ...price}})
})

test('without a coupon a sale costs what the programme says, also without a list of discounts', async () => {
  backEnd({consultapreautorizacion: () => ({montoTotal: 1100, pagoTotal: 900})})
  expect(await askSalePrice({...sale, Cupones: ''}, undefined)).toMatchObject({kind: 'answer', data: {due: 900}})
})

test.each([
  ['neither the price nor the discounts are told', {montoTotal: 1100}],
  ['nothing tells whether the chosen coupon counts', {montoTotal: 1100, pagoTotal: 900}],
  ['only a discount of unknown value is told', {montoTotal: 1100, CUPONES: [{cuponId: 'C'}]}],
])('a sale of which %s has no price', async (_, data) => {
  backEnd({consultapreautorizacion: () => data})
  expect(await askSalePrice(sale, undefined)).toMatchObject({kind: 'lost'})
})
