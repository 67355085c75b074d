import {screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {queryOrder} from '../storeApi'
import {OrderScreen} from './OrderScreen'
import {readStoreOrder} from './storeOrder'

vi.mock('../storeApi', () => ({queryOrder: vi.fn()}))

const step = (orden: number) => ({orden, estado: 'OK', glosa: '', mensajeUsuario: ''})
const order = (total: number, ...names: string[]) => ({
  pedidoId: 'T1',
  estadoTienda: 'RECIBIDO',
  registroEstadosTienda: {RECIBIDO: step(1), ENTREGADO: step(2)},
  pagoData: {montoPago: total},
  itemsFront: names.map(name => ({name, quantity: 1})),
})

test('a product that the store has cancelled disappears from the open order, whose total falls', async () => {
  const data = {estado: 'TERMINADO_OK', pedido: order(4990, 'Hamburguesa')}
  vi.mocked(queryOrder).mockResolvedValue({kind: 'answer', data})
  showPage(<OrderScreen route={{params: {order: readStoreOrder(order(5980, 'Hamburguesa', 'Medialuna'))}}} />)
  screen.getByText('Medialuna')
  await screen.findByText('$4.990')
  expect(screen.queryByText('Medialuna')).toBeNull()
})
