import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {isOpen, openRoute, openRoutes, raiseScreen, type Routes} from '@/design/navigation'
import {orUnreadable, record} from '@/values/records'
import {reasonOf, resultOf} from '@/network/operation'
import {queryOrder} from '../storeApi'
import {storeModule} from '../StoreModule'
import {tellStoreNotLoaded, tellStartFailure} from '../start/tellStartFailure'
import {logError} from '../storeEvents'
import {readStoreOrder, type StoreOrder} from './storeOrder'

const readOrder = orUnreadable(record({pedido: readStoreOrder}), undefined)

export const fetchOrder = async (id: string) => orderIn(await queryOrder(id), id)

function orderIn(answer: Awaited<ReturnType<typeof queryOrder>>, id: string): StoreOrder | undefined {
  const order = readOrder(resultOf(answer))?.pedido
  if (!order) logError(`Error en el consulta pedido : ${id}`)
  return order
}

/** Opens an order from a message or a link. If its page is already open, brings it to the front. */
export async function openStoreOrder(id: string): Promise<void> {
  const open = openRoutes().find(
    ({name, params}) => name === '/tindra/pedido' && (params as Routes[typeof name]).order.pedidoId === id,
  )
  if (open) return raiseScreen(open.key)
  if (!isOpen('/tindra') && !storeModule().start()) return tellStartFailure()
  const fetched = await fetchOnPage(() => queryOrder(id), 'Comprobante')
  if (!fetched) return
  const {answer} = fetched
  const order = orderIn(answer, id)
  if (order) return openRoute('/tindra/pedido', {order})
  // The order may belong to another user who was signed in on this phone.
  await tellStoreNotLoaded(reasonOf(answer))
}
