import {log} from '../../../../platform/log'
import type {PaymentState} from '../../../../session/payments/road'
import {or, record, text, whole, type Read, type Reader} from '../../../../values/records'
import {askWallet} from '../../walletApi'

/** Putting cash in, or taking it out. */
export type CashType = 'ABONO_EFECTIVO' | 'RETIRO_EFECTIVO'

/** "20260309140500" in the phone's own time. */
const tillDate: Reader<Date> = (value, at) => {
  const parts = /^(\d{4})(\d\d)(\d\d)(\d\d)(\d\d)(\d\d)$/.exec(text(value, at))?.slice(1).map(Number)
  if (!parts) throw new Error('Invalid orvel date format')
  const [year, month, ...rest] = parts as [number, number, number, number, number, number]
  return new Date(year, month - 1, ...rest)
}

/** Whatever is no top-up takes money out. */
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

/** What a store's till has begun, with the keys of the back end. */
export type CashOperation = Read<typeof readOperation>

export type CashError = {title: string; detail: string}

const notDone = 'No pudimos realizar la transacción'
const tryAgain = 'Lo sentimos, ha ocurrido un error, intente nuevamente.'
const quietly = {showErrorDialog: false}

/** Finds out what a till's code stands for; "otherKind" when it is not for what the person came for. */
export async function readCashCode(
  qr: string,
  type: CashType | undefined,
): Promise<CashOperation | CashError | 'otherKind'> {
  const query = {qr, ...(type && {tipo_movimiento: type})}
  const {
    code,
    message,
    detail = '',
    data,
    isCertain,
  } = await askWallet('abonoretirocomercios_leeqr_get', query, quietly)
  if (!isCertain) return {title: notDone, detail: tryAgain}
  if (code === '405') return 'otherKind'
  if (code !== '200') return {title: message || notDone, detail}
  try {
    return readOperation(data)
  } catch (error) {
    log.error('[readCashCode] error: ', error)
    return {title: notDone, detail: 'Lo sentimos ha ocurrido un error validando el QR.'}
  }
}

const answerTo = ({transaccion_id}: CashOperation, estado: 'AUTORIZADO' | 'ANULADO') => ({
  transaccion_id,
  estado,
  tipo_forma_pago: 'BILLETERA',
  forma_pago_id: '1',
})

const begin = 'abonoretirocomercios_iniciaabonoretiro_post'

export async function annulCashOperation(operation: CashOperation): Promise<CashError | undefined> {
  const {code, message, detail = '', isCertain} = await askWallet(begin, answerTo(operation, 'ANULADO'), quietly)
  if (isCertain) return code === '200' ? undefined : {title: message || notDone, detail}
  // Only its answer may have been lost.
  const end = await queryCashOperation(operation).catch(() => undefined)
  return end?.kind === 'refused' ? undefined : {title: notDone, detail: tryAgain}
}

type CashState = PaymentState<CashOperation, CashError>

const silently = {showLoading: false, showErrorDialog: false}
const readLimit = record({tiempo_caducidad: whole})

/** Tells the till to go on. */
export async function authorizeCashOperation(operation: CashOperation, pin?: string): Promise<CashState> {
  const answer = await askWallet(begin, answerTo(operation, 'AUTORIZADO'), {...silently, pin})
  const {code, message, detail = '', data, isCertain} = answer
  // The till may have heard it, though we have not heard from it.
  if (!isCertain && code !== '403' && code !== '404') return {kind: 'silent'}
  if (code !== '200') return {kind: 'refused', refusal: {title: message || notDone, detail}}
  try {
    // It counts its time in steps, two a second.
    return {kind: 'running', seconds: readLimit(data).tiempo_caducidad / 2}
  } catch {
    return {kind: 'running'}
  }
}

const readEnd = record({estado_cierre: or(text, ''), user_message: or(text, '')})

export async function queryCashOperation(operation: CashOperation, pin?: string): Promise<CashState> {
  const query = {transaccion_id: operation.transaccion_id}
  const {code, data} = await askWallet('abonoretirocomercios_consulta_get', query, {...silently, timeout: 10, pin})
  if (code !== '200') return {kind: code ? 'running' : 'silent'}
  const {estado_cierre: end, user_message: title} = readEnd(data ?? {})
  if (end === 'CERRADA_OK') return {kind: 'paid', receipt: operation}
  return end === 'CERRADA_NOK' ? {kind: 'refused', refusal: {title: title || notDone, detail: ''}} : {kind: 'running'}
}
