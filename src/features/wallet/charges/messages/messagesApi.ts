import {resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {
  anything,
  list,
  map,
  nonEmptyText,
  optional,
  or,
  record,
  text,
  textOrEmpty,
  whole,
  type Read,
} from '@/values/records'
import {heedClosedSession} from '../../accountStates/heedClosedSession'
import {askGateway} from '../../walletApi'
import {lastDays} from '../../walletDays'

/** A charge or payment between two users of the wallet. */
const message = record({
  nombreContactoMovimiento: or(text, ''),
  telefonoMovimiento: text,
  /** "CREADA", "CERRADA_OK", "RECHAZADA" or "ELIMINADA". */
  mensajeEstado: nonEmptyText,
  mensajeId: nonEmptyText,
  comentario: textOrEmpty,
  mensajeMonto: whole,
  /** "COBRO", "COBROQR" or "PAGO". */
  mensajeTipo: nonEmptyText,
  mensajeFechaEpoch: whole,
  /** Seconds since 1970, as `mensajeFechaEpoch`. */
  mensajeFechaInicioUtc: optional(whole),
  /** 1 when the user created it, 0 when the other user did. */
  flagOrigenUsuario: whole,
  reaccion: textOrEmpty,
})

/** The back end leaves out empty lists. */
const messages = or(list(message), [])
const lists = {mensajes: messages, pagosPendientes: messages, cobrosPendientes: messages}
const readLists = record(lists)

function readHistory(data: unknown): MessageHistory {
  const told = map(data)
  const keys = Object.keys(lists).filter(key => key in told)
  const history = readLists(told)
  const count = keys.flatMap(key => told[key] ?? []).length
  return {
    ...history,
    isWhole: !!keys.length && Object.values(history).flat().length === count,
    pendingPayments: or(list(anything), [])(told.pagosPendientes).length,
  }
}

export type WalletMessage = Read<typeof message>
export type MessageHistory = Read<typeof readLists> & {
  /**
   * Whether all messages could be read, so that one that is missing here does not exist. `false` for a response without
   * any list.
   */
  isWhole: boolean
  /** The number of charges that wait for the user's answer, including those that could not be read. */
  pendingPayments: number
}

/** The date range of the last year. */
export function messageQueryDateRange(now = new Date()) {
  const isLeapYear = new Date(now.getFullYear(), 1, 29).getDate() === 29
  return lastDays(isLeapYear ? 365 : 366, now)
}

/** Loads the messages of the last year, of all contacts or of one: `aliasTelefono` is their phone number. */
export async function fetchMessages({
  aliasTelefono,
  showLoading = false,
}: {aliasTelefono?: string; showLoading?: boolean} = {}): Promise<MessageHistory | undefined> {
  const query = {
    ...messageQueryDateRange(),
    tipoConsulta: aliasTelefono ? 'especifica' : 'historial',
    telefonoUsuario: userDataState.phone,
    ...(aliasTelefono && {aliasTelefono}),
  }
  return resultOf(
    heedClosedSession(await askGateway('gateway_mensajes_consultar', query, data => readHistory(data), {showLoading})),
  )
}
