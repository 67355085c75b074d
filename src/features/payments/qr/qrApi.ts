import {postOrder, type ApiResponse} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {bodyCode, messageOf, type Json} from '@/network/http'
import {log} from '@/platform/log'
import type {PaymentState} from '@/session/payments/road'
import {map, orUnreadable, real} from '@/values/records'
import {describeQrSale, readQrSale, type QrSale} from './qrSale'

/** Code 1 comes with a message for the person; there is none when nobody has answered. */
export type QrPaymentError = {code?: number; message: string}

export type QrPaymentState = PaymentState<undefined, QrPaymentError>

const ask = (path: string, method: 'GET' | 'POST', body: Json = {}, timeout = 120) =>
  postOrder(path, body, {baseUrl: AppConfig.endpoints.paymentAppBase, method, timeout})

/** What the engine says of an operation that it has understood. */
const outcomeOf = ({jsonResponse: {data}}: ApiResponse) => orUnreadable(real, undefined)(map(data).cod_respuesta)

export async function fetchQrSale(qrId: string): Promise<{sale: QrSale} | {error: QrPaymentError}> {
  const answer = await ask(`${paths.qrPaymentRead}?qr_id=${encodeURIComponent(qrId)}`, 'GET')
  if (answer.hasError) return {error: {message: ''}}
  const code = outcomeOf(answer)
  if (code !== 0) return {error: {code, message: messageOf(answer.jsonResponse)}}
  try {
    const sale = readQrSale(answer.jsonResponse.data)
    log.debug('[fetchQrSale] ', describeQrSale(sale))
    return {sale}
  } catch (error) {
    log.error('[fetchQrSale] exception ', error)
    return {error: {message: ''}}
  }
}

export type QrPaymentRequest = {
  qr_id: string
  cupones: string[]
  id_forma_pago: string
  tipo_forma_pago: string
  /** The sealed authorisation of a wallet. */
  data_billetera?: object
}

/** These answers say that the payment was not even begun. */
const turnedDown: (number | undefined)[] = [400, 401, 403, 404]

/** One that can't be read says nothing of the payment. */
function codeOf({jsonResponse}: ApiResponse): number | undefined {
  try {
    return bodyCode(jsonResponse)
  } catch {
    return undefined
  }
}

export async function sendQrPayment(request: QrPaymentRequest): Promise<QrPaymentState> {
  const answer = await ask(paths.qrPaymentStart, 'POST', request)
  const code = answer.hasError ? answer.statusCode : codeOf(answer)
  if (turnedDown.includes(code)) return {kind: 'refused', refusal: {code, message: messageOf(answer.jsonResponse)}}
  const outcome = code === 200 ? outcomeOf(answer) : undefined
  if (outcome === 1) return {kind: 'refused', refusal: {code: 1, message: messageOf(answer.jsonResponse)}}
  return {kind: outcome === 0 ? 'running' : 'silent'}
}

export async function askQrPayment(transactionId: string): Promise<QrPaymentState> {
  const answer = await ask(`${paths.qrPaymentPoll}?transaccion_id=${encodeURIComponent(transactionId)}`, 'GET', {}, 10)
  if (answer.hasError) return {kind: 'silent'}
  const code = bodyCode(answer.jsonResponse)
  if (code === 404) return {kind: 'unknown'}
  const outcome = code === 200 ? outcomeOf(answer) : undefined
  if (outcome === undefined) return {kind: 'running'}
  if (outcome === 0) return {kind: 'paid', receipt: undefined}
  return {kind: 'refused', refusal: {code: outcome, message: messageOf(answer.jsonResponse)}}
}
