import {postOrder, type ApiResponse} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {codeIn, messageOf, type Json} from '@/network/http'
import {log} from '@/platform/log'
import type {PaymentState} from '@/session/payments/paymentAdapter'
import {orUnreadable, looseRecord as record, words} from '@/values/records'
import {describeQrSale, readQrSale, type QrSale} from './qrSale'

/** Code 1 comes with a message for the person; there is none when nobody has answered. */
export type QrPaymentError = {code?: number; message: string}

export type QrPaymentState = PaymentState<undefined, QrPaymentError>

const ask = (path: string, method: 'GET' | 'POST', body: Json = {}, timeout = 120) =>
  postOrder(path, body, {baseUrl: AppConfig.endpoints.paymentAppBase, method, timeout})

/** What the engine says of an operation that it has understood: "0" for yes. */
const outcomeOf = ({jsonResponse}: ApiResponse) => readOutcome(jsonResponse.data).cod_respuesta
const readOutcome = orUnreadable(record({cod_respuesta: words}), {cod_respuesta: ''})

export async function fetchQrSale(qrId: string): Promise<{sale: QrSale} | {error: QrPaymentError}> {
  const answer = await ask(`${paths.qrPaymentRead}?qr_id=${encodeURIComponent(qrId)}`, 'GET')
  if (answer.hasError) return {error: {message: ''}}
  const code = outcomeOf(answer)
  if (code !== '0') return {error: {code: code ? Number(code) : undefined, message: messageOf(answer.jsonResponse)}}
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
const turnedDown = ['400', '401', '403', '404']

const refusalOf = (code: string, {jsonResponse}: ApiResponse) =>
  ({kind: 'refused', refusal: {code: Number(code), message: messageOf(jsonResponse)}}) as const

export async function sendQrPayment(request: QrPaymentRequest): Promise<QrPaymentState> {
  const answer = await ask(paths.qrPaymentStart, 'POST', request)
  const code = answer.hasError ? String(answer.statusCode) : codeIn(answer.jsonResponse)
  if (turnedDown.includes(code)) return refusalOf(code, answer)
  const outcome = code.startsWith('2') ? outcomeOf(answer) : ''
  if (outcome === '1') return refusalOf(outcome, answer)
  return {kind: outcome === '0' ? 'running' : 'silent'}
}

export async function askQrPayment(transactionId: string): Promise<QrPaymentState> {
  const answer = await ask(`${paths.qrPaymentPoll}?transaccion_id=${encodeURIComponent(transactionId)}`, 'GET', {}, 10)
  if (answer.hasError) return {kind: 'silent'}
  const code = codeIn(answer.jsonResponse)
  if (code === '404') return {kind: 'unknown'}
  if (code.startsWith('4')) return refusalOf(code, answer)
  if (!code.startsWith('2')) return {kind: 'silent'}
  const outcome = code === '206' ? '' : outcomeOf(answer)
  if (!outcome) return {kind: 'running'}
  return outcome === '0' ? {kind: 'paid', receipt: undefined} : refusalOf(outcome, answer)
}
