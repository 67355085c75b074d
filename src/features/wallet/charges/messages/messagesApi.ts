import {resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {looseList as list, or, looseRecord as record, text, whole, words, type Read} from '@/values/records'
import {heedClosedSession} from '../../accountStates/heedClosedSession'
import {askGateway} from '../../walletApi'
import {lastDays} from '../../walletDays'

/** Money asked for or sent between people who have a wallet. */
const message = record({
  nombreContactoMovimiento: words,
  telefonoMovimiento: text,
  moneda: words,
  /** "CREADA", "CERRADA_OK", "RECHAZADA" or "ELIMINADA". */
  mensajeEstado: text,
  mensajeOrigen: words,
  mensajeId: text,
  comentario: words,
  mensajeMonto: whole,
  /** "COBRO", "COBROQR" or "PAGO". */
  mensajeTipo: text,
  mensajeFechaEpoch: whole,
  mensajeFechaInicioUtc: or(whole, 0),
  /** 1 when the person began it, 0 when the other one did. */
  flagOrigenUsuario: whole,
  reaccion: words,
})

const readHistory = record({
  mensajes: list(message),
  pagosPendientes: list(message),
  cobrosPendientes: list(message),
})

export type WalletMessage = Read<typeof message>
export type MessageHistory = Read<typeof readHistory>

/** The last year. */
export function messageQueryDateRange(now = new Date()) {
  const isLeapYear = new Date(now.getFullYear(), 1, 29).getDate() === 29
  return lastDays(isLeapYear ? 365 : 366, now)
}

/** Everything of the last year, or what went to and fro with one contact: `aliasTelefono` is their number. */
export async function fetchMessages({
  aliasTelefono,
  showLoading = false,
}: {aliasTelefono?: string; showLoading?: boolean} = {}): Promise<MessageHistory | undefined> {
  const query = {
    ...messageQueryDateRange(),
    tipoConsulta: aliasTelefono ? 'especifica' : 'historial',
    telefonoUsuario: String(userDataState.current.usuario.telefono),
    ...(aliasTelefono && {aliasTelefono}),
  }
  return resultOf(
    heedClosedSession(await askGateway('gateway_mensajes_consultar', query, data => readHistory(data), {showLoading})),
  )
}
