import type {Unmade} from '@/network/change'
import {unlessRefused, isAcceptedOrNoCode} from '@/network/operation'
import {readOrderResponse, type OrderEvidence, type PaymentEvidence} from '@/session/payments/paymentAdapter'
import {optional, or, record, text, whole, type Read, type Reader} from '@/values/records'
import {changeWallet} from '../../changeWallet'
import {askGateway} from '../../walletApi'

/** A cash deposit or withdrawal. */
export type CashType = 'ABONO_EFECTIVO' | 'RETIRO_EFECTIVO'

/** Reads "20260309140500" as local time. */
const tillDate: Reader<Date> = (value, at) => {
  const parts = /^(\d{4})(\d\d)(\d\d)(\d\d)(\d\d)(\d\d)$/.exec(text(value, at))?.slice(1).map(Number)
  if (!parts) throw new Error('Invalid orvel date format')
  const [year, month, ...rest] = parts as [number, number, number, number, number, number]
  return new Date(year, month - 1, ...rest)
}

/** In this protocol, any text other than "ABONO_EFECTIVO" means a withdrawal. */
const movementType: Reader<CashType> = (value, at) =>
  text(value, at) === 'ABONO_EFECTIVO' ? 'ABONO_EFECTIVO' : 'RETIRO_EFECTIVO'

const readOperation = record({
  transaccion_id: text,
  monto: whole,
  empresa_id: text,
  direccion_sucursal: text,
  fecha_pos: tillDate,
  tipo_movimiento: movementType,
})

/** An operation that a store's till has started, with the keys of the back end. */
export type CashOperation = Read<typeof readOperation>

export type CashError = {title: string; detail: string}

const notDone = 'No pudimos realizar la transacción'
const tryAgain = 'Lo sentimos, ha ocurrido un error, intente nuevamente.'
const unreadableCode = 'Lo sentimos ha ocurrido un error validando el QR.'

export function errorOf(answer: Unmade): CashError {
  if (answer.kind === 'lost') return {title: notDone, detail: tryAgain}
  const {message, details} = answer
  const detail = or(text, '')(details.detail)
  return message ? {title: message, detail} : {title: notDone, detail: detail || tryAgain}
}

const isOfOtherKind = '405'

/**
 * Loads the operation that belongs to a till's code. The same request tells the till that its code was read. Returns
 * "otherKind" for a withdrawal when the user wants to deposit, and the other way round.
 */
export async function readCashCode(
  qr: string,
  type: CashType | undefined,
): Promise<CashOperation | CashError | 'otherKind'> {
  const query = {qr, ...(type && {tipo_movimiento: type})}
  const answer = await changeWallet<CashOperation | 'otherKind'>(
    'abonoretirocomercios_leeqr_get',
    query,
    'anyResponse',
    {
      read: (data, {code}) => (code === isOfOtherKind ? 'otherKind' : readOperation(data)),
      accepts: code => code === isOfOtherKind || isAcceptedOrNoCode(code),
    },
  )
  if (answer.kind === 'answer') return answer.data
  // The wallet has responded, but without a complete operation.
  const isUnreadable = answer.kind === 'lost' && answer.status === 200
  return isUnreadable ? {title: notDone, detail: unreadableCode} : errorOf(answer)
}

const answerTo = ({transaccion_id}: CashOperation, estado: 'AUTORIZADO' | 'ANULADO') => ({
  transaccion_id,
  estado,
  tipo_forma_pago: 'BILLETERA',
  forma_pago_id: '1',
})

const begin = 'abonoretirocomercios_iniciaabonoretiro_post'

type CashEvidence = PaymentEvidence<CashOperation, CashError>

/** Cancels the operation at the till. */
export const annulCashOperation = (operation: CashOperation) =>
  changeWallet<true, CashEvidence>(
    begin,
    answerTo(operation, 'ANULADO'),
    {
      before: {kind: 'nothing'},
      async look() {
        const evidence = await queryCashOperation(operation)
        return evidence.kind === 'nothing' && evidence.noResponse ? undefined : evidence
      },
      shows: ({kind}) => kind === 'refused',
    },
    {accepts: unlessRefused},
  )

const readLimit = or(record({tiempo_caducidad: optional(whole)}), undefined)

/** Authorises the operation at the till. */
export async function authorizeCashOperation(
  operation: CashOperation,
  pin?: string,
): Promise<OrderEvidence<CashOperation, CashError>> {
  const read = (data: unknown) => readLimit(data)?.tiempo_caducidad
  const refusals = ['500']
  const options = {pin, accepts: unlessRefused, follows: {refusals}}
  const answer = await askGateway(begin, answerTo(operation, 'AUTORIZADO'), read, options)
  if (answer.kind !== 'answer') return readOrderResponse(answer, errorOf, {refuses: refusals})
  // The back end sends the limit in half seconds.
  return {kind: 'taken', ...(answer.data && {seconds: answer.data / 2})}
}

const stillOpen = '206'

const end = record({estado_cierre: optional(text), user_message: or(text, '')})
const readEnd = or(end, end({}))

/**
 * Loads the state of an operation. Without a final state nothing is proved: the till may be working on the operation,
 * or still wait for the authorisation.
 */
export async function queryCashOperation(operation: CashOperation, pin?: string): Promise<CashEvidence> {
  const query = {transaccion_id: operation.transaccion_id}
  const answer = await askGateway('abonoretirocomercios_consulta_get', query, data => readEnd(data), {timeout: 10, pin})
  if (answer.kind === 'lost') return {kind: 'nothing', noResponse: true}
  if (answer.kind === 'refused') return {kind: 'nothing', isUnpaid: answer.code === stillOpen}
  const {estado_cierre: state, user_message: message} = answer.data
  if (state === 'CERRADA_OK') return {kind: 'paid', receipt: operation}
  if (state === 'CERRADA_NOK') return {kind: 'refused', refusal: {title: message || notDone, detail: ''}}
  return {kind: 'nothing', message}
}
