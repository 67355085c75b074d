/*
 * Fetches one shipment by payment id or order number and turns the response into a
 * `ShipmentDetail`. `readDetail` lets the exit code choose the reader, since a shipment to be paid
 * on delivery has another shape than a receipt. In both cases the first order of the list becomes
 * `order`.
 */
import type {Json} from '@/network/http'
import {list, optional, or, orUnreadable, record, text, textOrEmpty, whole, type Read} from '@/values/records'
import type {Answer} from '@/network/operation'
import {askWholeCourier} from '../../courierApi'
import {readShipmentOrder, type ShipmentOrder} from '../orderRecord'

/**
 * `fidelidad_data` may be `undefined`, so unreadable loyalty data does not cost the user the
 * receipt.
 */
const readReceipt = record({
  envios: record({envios_data: list(readShipmentOrder), monto: optional(whole), fecha_transaccion: or(text, '')}),
  tipoTarjetaCredito: textOrEmpty,
  ultimos4Digitos: optional(text),
  metodo_de_pago: optional(text),
  fidelidad_data: orUnreadable(record({nombre_cliente: or(text, ''), acumulacion_total: or(whole, 0)}), undefined),
})
const readProcess = record({estado_proceso: optional(text), envios_data: list(readShipmentOrder)})

export type ShipmentReceipt = Read<typeof readReceipt>

export type ShipmentDetail =
  | {kind: 'receipt'; receipt: ShipmentReceipt; order: ShipmentOrder}
  /** The receiver pays on delivery. Receivers see where the parcel comes from, and senders where it goes. */
  | {kind: 'forReceiver' | 'forSender'; isPaid: boolean; order: ShipmentOrder}

type DetailQuery = {
  /** The payment's id, or the order number with `byOrder`. */
  id: string
  byOrder?: boolean
  /**
   * Sent only with `byOrder`, as '1' or '0'; a query by payment id ignores it.
   */
  showPayment?: boolean
}

/**
 * An empty list throws, so callers can rely on an order. Further orders are ignored.
 */
function first(orders: ShipmentOrder[]): ShipmentOrder {
  const [order] = orders
  if (!order) throw new Error('no shipment')
  return order
}

export function fetchShipmentDetail({
  id,
  byOrder = false,
  showPayment = false,
}: DetailQuery): Promise<Answer<ShipmentDetail>> {
  const body = byOrder ? {orderId: id, mostrar_pago: showPayment ? '1' : '0'} : {transaccion_id: id}
  return askWholeCourier('envios_detalletransaccion_get', body, readDetail)
}

function readDetail({exitCode, data}: Json): ShipmentDetail {
  // S001 is the receiver's view and S002 the sender's. Another code that arrives here is read as a
  // receipt.
  if (exitCode === 'S001' || exitCode === 'S002') {
    const {estado_proceso, envios_data} = readProcess(data, 'data')
    const kind = exitCode === 'S001' ? 'forReceiver' : 'forSender'
    // Only exactly 'PAGADA' counts as paid, so a missing state means unpaid.
    return {kind, isPaid: estado_proceso === 'PAGADA', order: first(envios_data)}
  }
  const receipt = readReceipt(data, 'data')
  return {kind: 'receipt', receipt, order: first(receipt.envios.envios_data)}
}
