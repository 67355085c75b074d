import type {Json} from '@/network/http'
import {log} from '@/platform/log'
import type {PaymentState, Road} from '@/session/payments/road'
import {map, or, text} from '@/values/records'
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
export const orderRoad: Road<{body: Json}, PaidOrder, string> = {
  idOf: 'attempt',
  isOnce: false,
  seconds: 240,
  every: 500,
  async post({body}, pedidoId) {
    const answer = await createOrder({...body, pedidoId})
    if (answer.kind === 'answer') return {kind: 'running'}
    // An ended session says nothing of an order, nor does a code that nobody knows.
    if (answer.kind === 'refused' && !answer.isSignedOut && /^(4|$)/.test(answer.code)) {
      return {kind: 'refused', refusal: answer.message || 'Por favor vuelve a intentarlo'}
    }
    logError(`Error, no se pudo crear el pedido: ${pedidoId} correctamente`)
    return {kind: 'silent'}
  },
  async ask({id}) {
    const answer = await queryOrder(id)
    if (answer.kind === 'answer') return readState(id, answer.data)
    logError(`Error en el consulta pedido : ${id}`)
    return {kind: answer.kind === 'refused' && answer.code === '404' ? 'unknown' : 'silent'}
  },
}

function readState(id: string, {estado, pedido}: Json): OrderState {
  try {
    if (estado === 'TERMINADO_OK') return {kind: 'paid', receipt: {id, order: readReceipt(pedido)}}
    const message = or(text, '')(map(pedido).userMessage)
    if (estado === 'TERMINADO_NOK') return {kind: 'refused', refusal: message}
    return {kind: 'running', message}
  } catch (error) {
    log.error('[orderRoad] unreadable answer: ', error)
    return {kind: 'silent'}
  }
}

function readReceipt(order: unknown): StoreOrder | undefined {
  try {
    return readStoreOrder(order)
  } catch (error) {
    log.error('[orderRoad] unreadable order: ', error)
    return undefined
  }
}
