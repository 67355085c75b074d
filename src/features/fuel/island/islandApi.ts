/*
 * Talks to the payment engine for island sales: it reads a sale from a scanned code, sends the
 * payment order and asks how the payment ended. The answers to the last two become evidence for
 * the payment adapter, which distinguishes a definite result from not knowing. Nothing is kept
 * between calls.
 */
import {paths} from '@/network/endpoints'
import {codeIn, messageOf, type Json} from '@/network/http'
import {askOperation} from '@/network/operation'
import {log} from '@/platform/log'
import {
  isRefusedState,
  readOrderResponse,
  type OrderEvidence,
  type PaymentEvidence,
} from '@/session/payments/paymentAdapter'
import type {SaleRefusal} from '@/session/payments/saleAdapter'
import {flag, optional, real, record, strictList, text, whole, type Read} from '@/values/records'
import {textForms} from '@/values/textForms'

/* The payment engine of the sales that an attendant rings up. */

const islandSale = record({
  transaccion_id: text,
  transaccion_pos: text,
  monto_total: whole,
  empresa_id: text,
  sucursal_id: text,
  fecha_pos: optional(text),
  productos: strictList(
    record({
      sku: text,
      grupo_sku: optional(real),
      descripcion_sku: optional(text),
      grupo_sku_descripcion: optional(text),
      monto: whole,
      precio: whole,
      cantidad: real,
      unidad: optional(text),
      es_combustible: optional(flag),
    }),
  ),
})

/**
 * Derived from the reader above, so a change to a field there also changes this type.
 */
export type IslandSale = Read<typeof islandSale>

/** Requests the sale of a terminal's code. `undefined`: it is unreadable; `offline`: no response. */
export async function leeventa(qr: string): Promise<IslandSale | {refusal: string} | 'offline' | undefined> {
  const options = {timeout: 120}
  // Passes the data through unread, so that the reader runs inside the try below and malformed
  // data ends as undefined.
  const answer = await askOperation(paths.fuelPayment, 'motorpagoorvelapp_leeventa_get', {qr}, sale => sale, options)
  if (answer.kind === 'lost') return 'offline'
  if (answer.kind === 'refused') return {refusal: answer.message}
  try {
    const sale = islandSale(answer.data)
    // These text forms serve the log only; the caller gets the sale as it was read.
    const productos = sale.productos.map(textForms.ProductVentaEnIsla)
    log.debug('[leeventa] ', textForms.VentaEnIsla({...sale, productos}))
    return sale
  } catch (error) {
    log.error('[leeventa] an error occurred fetching data: ', error)
    return undefined
  }
}

/** Seconds that the payment engine waits for the bank, unless it says otherwise. */
const usualSeconds = 60
/**
 * Both the record and its field may be absent; the usual 60 seconds then apply.
 */
const readSeconds = optional(record({tiempo_caducidad: optional(whole)}))

/** Sends the order. "500" is a refusal here, and any code with "2" at its beginning an acceptance. */
export async function sendIslandPayment(order: Json): Promise<OrderEvidence<never, SaleRefusal>> {
  const operation = 'motorpagoorvelapp_iniciapago_post'
  const answer = await askOperation(
    paths.fuelPayment,
    operation,
    order,
    (data, whole) => ({data, code: codeIn(whole)}),
    {
      timeout: 120,
      accepts: code => code.startsWith('2'),
      // Must agree with the list given to readOrderResponse below, which also names "500".
      refuses: code => code === '500',
    },
  )
  const evidence = readOrderResponse(answer, ({message, code}): SaleRefusal => ({message, code}), {refuses: ['500']})
  // Refusals and uncertain results are returned as they are; only an accepted order goes on to
  // have its waiting time read.
  if (evidence.kind !== 'taken' || answer.kind !== 'answer') return evidence
  // Without a code the acceptance isn't certain, so this reports neither success nor refusal.
  if (!answer.data.code) return {kind: 'nothing'}
  return {kind: 'taken', seconds: readSeconds(answer.data.data)?.tiempo_caducidad ?? usualSeconds}
}

const readClosing = optional(record({estado_cierre: text}))

export async function askIslandPayment(transaccion_id: string): Promise<PaymentEvidence<undefined, SaleRefusal>> {
  // Accepts any code, so that 400, 404 and 500 reach the checks below together with their message.
  const answer = await askOperation(
    paths.fuelPayment,
    'motorpagoorvelapp_consultaapp_get',
    {transaccion_id},
    (data, whole) => ({closing: readClosing(data)?.estado_cierre, code: codeIn(whole), message: messageOf(whole)}),
    {timeout: 10, accepts: () => true},
  )
  // Only a lost request is marked as having had no response.
  if (answer.kind !== 'answer') return {kind: 'nothing', ...(answer.kind === 'lost' && {noResponse: true})}
  const {code, message} = answer.data
  // The closing state counts only with code 200. Upper case makes 'rechazada' and 'RECHAZADA'
  // equal.
  const closing = code === '200' ? answer.data.closing?.toUpperCase() : undefined
  // Has to come before the next check, because 'CERRADA_OK' also begins with 'CERRADA'. Any other
  // state with that beginning, such as 'CERRADA_NOK', is a refusal.
  if (closing === 'CERRADA_OK') return {kind: 'paid', receipt: undefined}
  const isRefused = closing?.startsWith('CERRADA') || isRefusedState(closing) || ['400', '500'].includes(code)
  if (isRefused) return {kind: 'refused', refusal: {message}}
  // The order may still be on its way: the user must not read that there is no such payment.
  return code === '404' ? {kind: 'nothing', notFound: true} : {kind: 'nothing', message}
}
