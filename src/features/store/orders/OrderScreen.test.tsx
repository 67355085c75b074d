/*
 * Opens the page of an order with a known order in its route, and lets the mocked `queryOrder`
 * deliver a newer state. One test follows the products and the total; the other two follow when,
 * and how often, the question for a rating appears.
 */
import {cleanup, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {PageHandle} from '@/design/pageHandle'
import {showServiceRating} from '@/features/rating'
import {queryOrder} from '../storeApi'
import {OrderScreen} from './OrderScreen'
import {readStoreOrder} from './storeOrder'

vi.mock('../storeApi', () => ({queryOrder: vi.fn()}))
vi.mock('@/features/rating', () => ({showServiceRating: vi.fn()}))

// Unmounts the page and resets the call counts, since the tests share the mocks and count their
// calls.
afterEach(() => {
  cleanup()
  vi.clearAllMocks()
})

const step = (orden: number) => ({orden, estado: 'OK', glosa: '', mensajeUsuario: ''})
/**
 * Builds an order in the raw form of the back end; `readStoreOrder` or the page itself has to read
 * it.
 */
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
  // The product must be there at first, or its absence at the end would prove nothing. Waiting for
  // the new total, $4.990 instead of $5.980, makes sure that the answer has arrived before that
  // check.
  screen.getByText('Medialuna')
  await screen.findByText('$4.990')
  expect(screen.queryByText('Medialuna')).toBeNull()
})

/**
 * Is spread over an order in both rating tests. Its `pagoData` replaces that of `order` as a
 * whole, so the total given there is lost.
 */
const sale = {ventaData: {fechaPos: '1767225600000'}, pagoData: {codigoEmpresa: 'TINDRA', tipoOrigen: 'SCANGO'}}

test('the question for a rating waits while another page covers the order', async () => {
  // The empty function satisfies the compiler until the promise below puts its `resolve` here,
  // which happens at once, as a promise runs its executor synchronously.
  let comeBack: (isOpen: boolean) => void = () => {}
  vi.spyOn(PageHandle.prototype, 'isBackInFront').mockReturnValueOnce(new Promise(resolve => (comeBack = resolve)))
  // The page opens with `RECIBIDO` and the answer says `ENTREGADO`, so the delivery becomes known
  // while the page is open.
  const delivered = {...order(990, 'Hamburguesa'), ...sale, estadoTienda: 'ENTREGADO', pedidoId: 'T2'}
  vi.mocked(queryOrder).mockResolvedValue({kind: 'answer', data: {estado: 'TERMINADO_OK', pedido: delivered}})
  showPage(<OrderScreen route={{params: {order: readStoreOrder({...delivered, estadoTienda: 'RECIBIDO'})}}} />)
  await waitFor(() => expect(PageHandle.prototype.isBackInFront).toHaveBeenCalled())
  // The promise of `isBackInFront` is still pending here; resolving it with `true` is what lets
  // the question through.
  expect(showServiceRating).not.toHaveBeenCalled()
  comeBack(true)
  await waitFor(() => expect(showServiceRating).toHaveBeenCalledOnce())
})

test('the user is asked for one rating of an order, however often its page opens', async () => {
  const delivered = readStoreOrder({...order(990, 'Medialuna'), ...sale, tienePreparacion: false})
  const open = async () => {
    showPage(<OrderScreen route={{params: {order: delivered}}} />)
    await screen.findByText('Gracias por tu compra')
    cleanup()
  }
  // The first time, the user leaves before the question appears.
  vi.mocked(showServiceRating).mockResolvedValueOnce(undefined).mockResolvedValue({status: 'canceled'})
  // Three openings make two calls: the first resolves with `undefined` and does not count as
  // asked, the second resolves with `canceled` and does, and so the third asks nothing.
  for (let times = 0; times < 3; times++) await open()
  await waitFor(() => expect(showServiceRating).toHaveBeenCalledTimes(2))
})
