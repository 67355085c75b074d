/*
 * Checks that both kinds of pump sale keep the product code in the type in which their source
 * delivers it.
 */
import {expect, it} from 'vitest'
import {readPumpStatus} from '../pump/pumpRecords'
import {attendedSale, selfServiceSale} from './fuelSales'

/**
 * The volume agrees with the amount: 20000 / 1250 = 16 litres.
 */
const status = readPumpStatus({
  fechaTrx: '20261230101500',
  idCliente: '7',
  idSurtidor: 4,
  idProducto: 95,
  descripcionProducto: 'Gasolina 95',
  idEstado: 'VENTA_PENDIENTE_DE_PAGO',
  textoEstado: '',
  idTransaccion: 'trx-1',
  monto: 20_000,
  precio: 1250,
  volumen: '16.0',
  idEstacion: 60_123,
  tipoOrigen: 'COMBUSTIBLE_ASISTIDO',
  codigoEmpresa: 'ORVELCOMBUSTIBLE',
})
/**
 * The code is a text here but a number in the status above.
 */
const offered = {codigoProducto: '95', descripcionProducto: 'Gasolina 95', precio: 1250, unidad: 'L'}

// For self-service, the quantity follows from the chosen pesos: 5000 / 1250 = 4.
it.each([
  ['an attended refuelling', attendedSale(status), {CodigoProd: 95, Unidad: 'Lt', Cantidad: 16}],
  ['a self-service refuelling', selfServiceSale(status, offered, 5000), {CodigoProd: '95', Unidad: 'L', Cantidad: 4}],
])('the product codes of %s are sent in the pump’s own format', (_, {toPrice}, line) => {
  expect(toPrice).toMatchObject({CodigoSitio: 60_123, DetalleVenta: [line]})
})
