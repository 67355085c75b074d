/*
 * Fetches one page of a card's top-ups and turns the reply into either movements or an error text.
 * The request goes through signedJsonPost, the record readers check the reply's shape, and a reply
 * that does not fit becomes a failed page as well. TransitMovements passes the time of its last
 * movement to get the page that follows.
 */
import {signedJsonPost} from '../../../network/apiClient'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {log} from '../../../platform/log'
import {list, or, record, text, whole, type Read} from '../../../values/records'

const topUp = record({
  transaccionId: text,
  estado: text,
  montoRecarga: whole,
  /** Milliseconds; the next page begins after it. */
  transaccionFechaUtc: whole,
  tipoRecarga: text,
  tipoFormaPago: text,
  tipoTarjetaCredito: text,
  ultimos4Digitos: text,
})

const answer = record({
  status_code: or(text, ''),
  user_message: or(text, ''),
  data: or(record({transacciones: list(topUp)}), null),
})

export type TransitTopUp = Read<typeof topUp>
/**
 * An empty error means success. Only then does an empty list of movements mean that there are no
 * more pages.
 */
export type TransitMovementsPage = {error: string; movements: TransitTopUp[]}

/** The top-ups of a card before a moment, newest first. It never fails: the page says what went wrong. */
export async function fetchTransitMovementsPage(
  tarjetaId: string,
  transaccionFechaUtc: number,
): Promise<TransitMovementsPage> {
  const {peopleBase, channel} = moduleEndpoints().transitCard
  const body = {tipoTransaccion: 'transacciones_consultar_get', body: {tarjetaId, transaccionFechaUtc}}
  const {hasError, jsonResponse} = await signedJsonPost({baseUrl: peopleBase}, channel, body)
  // An empty user_message also falls back to the general text, because an empty error would read
  // as success.
  const failed = (error = '') => ({error: error || 'Error al procesar tu transacción', movements: []})
  try {
    const {status_code, user_message, data} = answer(jsonResponse.data ?? {})
    // The status is compared as text, and a reply with '200' but no data still counts as failed.
    if (hasError || status_code !== '200' || !data) return failed(user_message)
    return {error: '', movements: data.transacciones}
  } catch (error) {
    // Reached when the reply does not have the expected shape.
    log.error('[fetchTransitMovementsPage] error ', error)
    return failed()
  }
}
