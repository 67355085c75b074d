/*
 * Checks how an order is read from incomplete data and what is concluded from its steps: whether
 * it is over, whether its progress is shown, and how chosen options are described.
 */
import {expect, test} from 'vitest'
import {describeList, isOver, isPrepared, readStoreOrder} from './storeOrder'

const step = (orden: number) => ({orden, estado: 'OK', glosa: '', mensajeUsuario: ''})

// An order is over when the `orden` of its present step equals the number of steps. The unreadable
// step `{}` still counts: were it dropped, RECIBIDO would be step 1 of 1 and the order would seem
// finished.
test.each([
  ['at its last step', 'ENTREGADO', {RECIBIDO: step(1), ENTREGADO: step(2)}, true],
  ['on its way', 'RECIBIDO', {RECIBIDO: step(1), ENTREGADO: step(2)}, false],
  ['on its way, while its last step cannot be read', 'RECIBIDO', {RECIBIDO: step(1), ENTREGADO: {}}, false],
  ['without steps', 'RECIBIDO', {}, false],
  ['without a state', undefined, {RECIBIDO: step(1)}, false],
])('an order %s', (_, estadoTienda, registroEstadosTienda, expected) => {
  expect(isOver(readStoreOrder({pedidoId: 'T1', estadoTienda, registroEstadosTienda}))).toBe(expected)
})

// Without `tienePreparacion` the steps decide; when it is true, it wins even at the last step.
test.each([
  ['is still to come', 'RECIBIDO', undefined, true],
  ['has been reached at once', 'ENTREGADO', undefined, false],
  ['has been reached by an order of the kitchen', 'ENTREGADO', true, true],
])('progress is shown when the last step %s', (_, estadoTienda, tienePreparacion, expected) => {
  const registroEstadosTienda = {RECIBIDO: step(1), ENTREGADO: step(2)}
  const order = readStoreOrder({pedidoId: 'T1', estadoTienda, tienePreparacion, registroEstadosTienda})
  expect(isPrepared(order)).toBe(expected)
})

test('an order with nothing but its id can be shown, and what is missing is not read as zero or "no"', () => {
  const order = readStoreOrder({pedidoId: 'T1'})
  expect(order.pagoData.montoPago).toBeUndefined()
  expect(order.ventaData.monto).toBeUndefined()
  // An empty list would mean that the purchase has earned no points.
  expect(order.fidelidadData).toBeUndefined()
  expect(isPrepared(order)).toBe(false)
  // Loyalty data that is present but has no list does give an empty one, unlike missing loyalty
  // data above.
  expect(readStoreOrder({pedidoId: 'T1', fidelidadData: {}}).fidelidadData).toEqual({puntosOrvel: []})
})

test('options are described with their price when it is known', () => {
  const modificadores = [
    {nombre: 'Entera', precio: 0},
    {nombre: 'Almendra', precio: 1500},
    {nombre: 'Soya', precio: undefined},
  ]
  // Neither a price of 0 nor an unknown one is written out.
  expect(describeList({nombre: 'Leche', modificadores})).toBe('Leche: Entera, Almendra ($1500), Soya')
  expect(describeList({nombre: '', modificadores})).toBe('Entera, Almendra ($1500), Soya')
})
