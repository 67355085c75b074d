import type {Json} from '@/network/http'
import {log} from '@/platform/log'
import {
  stateAfterOrder,
  stateWithoutEnd,
  type PaymentState,
  type PaymentAdapter,
} from '@/session/payments/paymentAdapter'
import {orUnreadable, looseRecord as record, words} from '@/values/records'
import type {StoreLocation} from '../catalogue/products'
import {readStoreOrder, type StoreOrder} from '../orders/storeOrder'
import {createOrder, queryOrder} from '../storeApi'
import {logError} from '../storeEvents'

/** What cannot be read of an order stands in the history. */
export type PaidOrder = {id: string; order?: StoreOrder}
type OrderState = PaymentState<PaidOrder, string>

/** Whoever has closed the app fills a new cart, under another id. */
export const nameOfOrder = ({ubicacionId}: Pick<StoreLocation, 'ubicacionId'>) => `pedido:${ubicacionId}`

/** An order in a store pays for itself. */
export const orderAdapter: PaymentAdapter<{body: Json}, PaidOrder, string> = {
  idOf: 'attempt',
  isOnce: false,
  seconds: 240,
  every: 500,
  async post({body}, pedidoId) {
    const answer = await createOrder({...body, pedidoId})
    const state = stateAfterOrder(answer, ({message}) => message || 'Por favor vuelve a intentarlo')
    if (state.kind === 'silent') logError(`Error, no se pudo crear el pedido: ${pedidoId} correctamente`)
    return state
  },
  async ask({id}) {
    const answer = await queryOrder(id)
    if (answer.kind === 'answer') return readState(id, answer.data)
    logError(`Error en el consulta pedido : ${id}`)
    return stateWithoutEnd(answer)
  },
}

/** What it says beside its state may be missing. */
function readState(id: string, {estado, pedido}: Json): OrderState {
  if (estado === 'TERMINADO_OK') return {kind: 'paid', receipt: {id, order: readReceipt(pedido)}}
  const {userMessage: message} = told(pedido)
  return estado === 'TERMINADO_NOK' ? {kind: 'refused', refusal: message} : {kind: 'running', message}
}

const told = orUnreadable(record({userMessage: words}), {userMessage: ''})

function readReceipt(order: unknown): StoreOrder | undefined {
  try {
    return readStoreOrder(order)
  } catch (error) {
    log.error('[orderAdapter] unreadable order: ', error)
    return undefined
  }
}
