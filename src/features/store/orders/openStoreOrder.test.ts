/*
 * Checks that opening an order whose page is already open only raises that page.
 */
import {expect, test, vi} from 'vitest'
import {openRoute, openRoutes, raiseScreen} from '@/design/navigation'
import {queryOrder} from '../storeApi'
import {openStoreOrder} from './openStoreOrder'

vi.mock('../storeApi', () => ({queryOrder: vi.fn()}))

test('a message about an order brings its open page to the front, and opens no copy', async () => {
  // Both pages share one route name, so only the order id can tell them apart; the third route has
  // no params.
  const pages = ['T1', 'T2'].map(pedidoId => ({key: pedidoId, name: '/tindra/pedido', params: {order: {pedidoId}}}))
  vi.mocked(openRoutes).mockReturnValue([...pages, {key: 'bills', name: '/cuentas'}])
  await openStoreOrder('T2')
  expect(raiseScreen).toHaveBeenCalledExactlyOnceWith('T2')
  expect(openRoute).not.toHaveBeenCalled()
  expect(queryOrder).not.toHaveBeenCalled()
})
