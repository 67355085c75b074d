import {showMessage} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {isOpen, openRoute} from '@/design/navigation'
import {orUnreadable, record} from '@/values/records'
import {resultOf} from '@/network/operation'
import {queryOrder} from '../storeApi'
import {storeModule} from '../StoreModule'
import {tellStartFailure} from '../start/tellStartFailure'
import {logError} from '../storeEvents'
import {readStoreOrder, type StoreOrder} from './storeOrder'

const readOrder = orUnreadable(record({pedido: readStoreOrder}), undefined)

export async function fetchOrder(id: string): Promise<StoreOrder | undefined> {
  const order = readOrder(resultOf(await queryOrder(id)))?.pedido
  if (!order) logError(`Error en el consulta pedido : ${id}`)
  return order
}

/** From a message or a link that tells how far an order is. */
export async function openStoreOrder(id: string): Promise<void> {
  if (!isOpen('/tindra') && !storeModule().start()) return tellStartFailure()
  const fetched = await fetchOnPage(() => fetchOrder(id))
  if (!fetched) return
  const {answer: order} = fetched
  if (order) return openRoute('/tindra/pedido', {order})
  await showMessage({
    title: 'Tuvimos un problema de conexión',
    message: 'Por favor vuelve a intentarlo',
    primaryLabel: 'Entendido',
  })
}
