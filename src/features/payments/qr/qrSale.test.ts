/*
 * Checks how a sale from the till is read: which payment methods it allows, what is passed on when
 * fields are missing, and which amounts are rejected.
 */
import {expect, test} from 'vitest'
import {admittedKinds, readQrSale, toPrice} from './qrSale'

const sale = {
  transaccion_id: 'T1',
  qr_id: 'q1',
  data_configuracion: {
    pago_autorizador_billetera: true,
    pago_autorizador_oneclick: false,
    pago_autorizador_banes: false,
  },
  data_venta: {monto_venta: 9000, total_pago: 8500, productos: [{codigo_producto: '7', codigo_grupo_producto: '012'}]},
}

// Each case replaces the whole configuration, not single flags. In the last one the other two
// flags are therefore missing, not false, and their methods stay on offer.
test.each([
  ['lists its methods', {}, ['wallet']],
  ['does not list its methods', {data_configuracion: undefined}, ['wallet', 'oneclick', 'bes']],
  ['leaves out one method', {data_configuracion: {pago_autorizador_banes: false}}, ['wallet', 'oneclick']],
])('the payment methods for a merchant that %s', (_, odd, kinds) => {
  expect(admittedKinds(readQrSale({...sale, ...odd}))).toEqual(kinds)
})

test('an amount or a code that the till leaves out is not passed on as zero', () => {
  const {DetalleVenta, DescuentoTotal, FechaTrx} = toPrice(readQrSale(sale), '')
  // The round trip through JSON drops keys whose value is `undefined`, so the exact comparison
  // shows that they would not be sent. The group code `012` is read as the number 12.
  expect(JSON.parse(JSON.stringify(DetalleVenta))).toEqual([{CodigoProd: '7', CodigoGruProd: 12, Cantidad: 1}])
  expect([DescuentoTotal, FechaTrx]).toEqual([undefined, undefined])
})

test('a price that may mean twelve or twelve thousand makes the sale unreadable', () => {
  expect(() => readQrSale({...sale, data_venta: {monto_venta: '12.000', total_pago: '12.000'}})).toThrow('monto_venta')
})
