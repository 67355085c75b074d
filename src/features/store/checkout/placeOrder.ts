import type {Json} from '../../../network/http'
import type {StoreApiResponse} from '../../../network/storeApi'
import {log} from '../../../platform/log'
import {pay, type PaymentState} from '../../../session/payments/payment'
import {map, or, text} from '../../../values/records'
import {pesos as inPesos} from '../../../values/thousands'
import {readStoreOrder, type StoreOrder} from '../orders/storeOrder'
import {createOrder, queryOrder} from '../storeApi'
import {logError} from '../storeEvents'

/** The receipt of an order that cannot be read stands in the history. */
type OrderState = PaymentState<StoreOrder | undefined, string>

const askEveryMs = 500
const askForMs = 240_000

/** What the back end itself says of an order; nothing of a gateway's trouble or an ended session. */
function complaintOf({hasError, jsonResponse}: StoreApiResponse): 'unknown' | 'refused' | undefined {
  const inner = jsonResponse.data as Json | undefined
  const codes = [jsonResponse.statusCode, inner?.statusCode].map(String)
  if (!hasError || !codes.some(code => ['400', '404', '409', '422'].includes(code))) return undefined
  return codes.includes('404') ? 'unknown' : 'refused'
}

type Order = {id: string; store: string; pesos: number; body: Json}

/**
 * Orders and pays, once for each id, and follows the order to its end. `tell` hears how far it is. `running` means that
 * nobody knows yet.
 */
export async function placeOrder({id, store, pesos, body}: Order, tell: (message: string) => void) {
  const send = async (pedidoId: string): Promise<OrderState> => {
    const response = await createOrder({...body, pedidoId})
    if (complaintOf(response)) return {kind: 'refused', refusal: response.errorUserMessage}
    if (!response.hasError) return {kind: 'running'}
    logError(`Error, no se pudo crear el pedido: ${pedidoId} correctamente`)
    return {kind: 'running', isSilent: true}
  }
  const ask = async (pedidoId: string): Promise<OrderState> => {
    const response = await queryOrder(pedidoId)
    if (response.hasError) logError(`Error en el consulta pedido : ${pedidoId}`)
    if (complaintOf(response) === 'unknown') return {kind: 'unknown'}
    return response.hasError ? {kind: 'running', isSilent: true} : readState(response, tell)
  }
  const outcome = await pay({
    // Whoever has closed the app meanwhile fills a new cart, under another id.
    what: `pedido:${store}`,
    choice: inPesos(pesos),
    newId: () => id,
    send,
    ask,
    every: askEveryMs,
    within: askForMs,
    silences: {most: 10},
    resends: true,
  })
  if (outcome.kind === 'running') logError('Tiempo de espera agotado o cuota de reintentos cumplida')
  return outcome
}

function readState({jsonResponse}: StoreApiResponse, tell: (message: string) => void): OrderState {
  try {
    const {estado, pedido} = map(map(jsonResponse.data).data)
    if (estado === 'TERMINADO_OK') return {kind: 'paid', receipt: readReceipt(pedido)}
    const message = or(text, '')(map(pedido).userMessage)
    if (estado === 'TERMINADO_NOK') return {kind: 'refused', refusal: message}
    if (message) tell(message)
  } catch (error) {
    log.error('[placeOrder] unreadable answer: ', error)
  }
  return {kind: 'running'}
}

function readReceipt(order: unknown): StoreOrder | undefined {
  try {
    return readStoreOrder(order)
  } catch (error) {
    log.error('[placeOrder] unreadable order: ', error)
    return undefined
  }
}
