import {expect, test} from 'vitest'
import {isOver, type StoreOrder} from './storeOrder'

test.each([
  ['at its last step', 'ENTREGADO', {RECIBIDO: {orden: 1}, ENTREGADO: {orden: 2}}, true],
  ['on its way', 'RECIBIDO', {RECIBIDO: {orden: 1}, ENTREGADO: {orden: 2}}, false],
  ['of which the store has told nothing yet', 'RECIBIDO', {}, false],
])('an order %s', (_, estadoTienda, registroEstadosTienda, expected) => {
  expect(isOver({estadoTienda, registroEstadosTienda} as unknown as StoreOrder)).toBe(expected)
})
