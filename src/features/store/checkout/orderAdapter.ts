/*
 * Connects orders in a store to the general payment flow. `post` sends an order and `ask` queries
 * it; both translate the answer into evidence that the order is paid, refused or still undecided.
 * Only a known final state decides in `readState`, and an order that is paid stays so even if its
 * details can't be read.
 */
import type {Json} from '@/network/http'
import {log} from '@/platform/log'
import {
  readMissingState,
  readOrderResponse,
  type PaymentAdapter,
  type PaymentEvidence,
} from '@/session/payments/paymentAdapter'
import {orUnreadable, record, text} from '@/values/records'
import type {StoreLocation} from '../catalogue/products'
import {readStoreOrder, type StoreOrder} from '../orders/storeOrder'
import {createOrder, queryOrder} from '../storeApi'
import {logError} from '../storeEvents'

/** If `order` can't be read, the receipt comes from the history. */
export type PaidOrder = {id: string; order?: StoreOrder}

/** Names the store and not the cart: a user who closes the app fills a new cart, which has another id. */
export const nameOfOrder = ({ubicacionId}: Pick<StoreLocation, 'ubicacionId'>) => `pedido:${ubicacionId}`

/** Creating an order in a store also pays it. */
export const orderAdapter: PaymentAdapter<{body: Json}, PaidOrder, string> = {
  idOf: 'attempt',
  isOnce: false,
  seconds: 240,
  every: 500,
  // The body is spread first, so the id of the attempt replaces the `pedidoId` that `orderBody`
  // has put in.
  async post({body}, pedidoId) {
    const answer = await createOrder({...body, pedidoId})
    const evidence = readOrderResponse(answer, ({message}) => message)
    // A refusal is an answer and isn't logged; only an undecided result is.
    if (evidence.kind === 'nothing') logError(`Error, no se pudo crear el pedido: ${pedidoId} correctamente`, pedidoId)
    return evidence
  },
  ask: ({id}) => askOrderState(id),
}

/**
 * Used by `ask` during a payment and by `findPayment` for the earlier orders of a cart.
 */
export async function askOrderState(id: string): Promise<PaymentEvidence<PaidOrder, string>> {
  const answer = await queryOrder(id)
  if (answer.kind === 'answer') return readState(id, answer.data)
  logError(`Error en el consulta pedido : ${id}`)
  return readMissingState(answer)
}

function readState(id: string, {estado, pedido}: Json): PaymentEvidence<PaidOrder, string> {
  if (estado === 'TERMINADO_OK') return {kind: 'paid', receipt: {id, order: readReceipt(pedido)}}
  const {userMessage: message} = readMessage(pedido)
  if (estado === 'TERMINADO_NOK') return {kind: 'refused', refusal: message}
  // `EN_CURSO`, like any other state that isn't final, gives `isInProcess: true`. A missing or
  // empty state gives false.
  return {kind: 'nothing', isInProcess: !!estado, message}
}

/**
 * Falls back twice: an unreadable message becomes an empty text, and an unreadable `pedido`
 * becomes a record with an empty message. Destructuring the result therefore works for both.
 */
const readMessage = orUnreadable(record({userMessage: orUnreadable(text, '')}), {userMessage: ''})

/**
 * Turns a reading error into undefined, because an exception here would hide from the caller that
 * the order is paid.
 */
function readReceipt(order: unknown): StoreOrder | undefined {
  try {
    return readStoreOrder(order)
  } catch (error) {
    log.error('[orderAdapter] unreadable order: ', error)
    return undefined
  }
}
