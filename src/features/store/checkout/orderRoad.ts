import type {Json} from '../../../network/http'
import type {StoreApiResponse} from '../../../network/storeApi'
import {log} from '../../../platform/log'
import type {PaymentState, Road} from '../../../session/payments/road'
import {map, or, text} from '../../../values/records'
import type {StoreLocation} from '../catalogue/products'
import {readStoreOrder, type StoreOrder} from '../orders/storeOrder'
import {createOrder, queryOrder} from '../storeApi'
import {logError} from '../storeEvents'

/** What cannot be read of an order stands in the history. */
export type PaidOrder = {id: string; order?: StoreOrder}
type OrderState = PaymentState<PaidOrder, string>

/** What the back end itself says of an order; nothing of a gateway's trouble or an ended session. */
function complaintOf({hasError, jsonResponse}: StoreApiResponse): 'unknown' | 'refused' | undefined {
  const inner = jsonResponse.data as Json | undefined
  const codes = [jsonResponse.statusCode, inner?.statusCode].map(String)
  if (!hasError || !codes.some(code => ['400', '404', '409', '422'].includes(code))) return undefined
  return codes.includes('404') ? 'unknown' : 'refused'
}

/** Whoever has closed the app fills a new cart, under another id. */
export const nameOfOrder = ({ubicacionId}: Pick<StoreLocation, 'ubicacionId'>) => `pedido:${ubicacionId}`

/** An order in a store pays for itself. */
export const orderRoad: Road<{body: Json}, PaidOrder, string> = {
  idOf: 'attempt',
  isOnce: false,
  seconds: 240,
  every: 500,
  async post({body}, pedidoId) {
    const response = await createOrder({...body, pedidoId})
    if (complaintOf(response)) return {kind: 'refused', refusal: response.errorUserMessage}
    if (!response.hasError) return {kind: 'running'}
    logError(`Error, no se pudo crear el pedido: ${pedidoId} correctamente`)
    return {kind: 'silent'}
  },
  async ask({id}) {
    const response = await queryOrder(id)
    if (response.hasError) logError(`Error en el consulta pedido : ${id}`)
    if (complaintOf(response) === 'unknown') return {kind: 'unknown'}
    return response.hasError ? {kind: 'silent'} : readState(id, response)
  },
}

function readState(id: string, {jsonResponse}: StoreApiResponse): OrderState {
  try {
    const {estado, pedido} = map(map(jsonResponse.data).data)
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
