/*
 * Talks to the back end about a partner's sale: reads it, starts its payment and asks how that
 * payment stands. An answer is judged on two levels, first the response as a whole and then the
 * result code inside its data. Reading gives a sale or an error, while the two payment requests
 * give evidence for the payment adapter. An answer that settles nothing becomes `nothing` rather
 * than a refusal, so that a payment is not reported as failed without grounds.
 */
import {postOrder, type ApiResponse} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {codeIn, messageOf, type Json} from '@/network/http'
import {log} from '@/platform/log'
import {readOrderResponse, type OrderEvidence, type PaymentEvidence} from '@/session/payments/paymentAdapter'
import {optional, record, whole} from '@/values/records'
import {describeQrSale, readQrSale, type QrSale} from './qrSale'

/** Code 1 comes with a message for the user. There is no code without a response. */
export type QrPaymentError = {code?: number; message: string}

/**
 * Sends GET requests through `postOrder` as well, with an empty body; their parameters are in the
 * path.
 */
const ask = (path: string, method: 'GET' | 'POST', body: Json = {}, timeout = 120) =>
  postOrder(path, body, {baseUrl: AppConfig.endpoints.paymentAppBase, method, timeout})

/** Returns the result code of an operation: 0 for success. */
const outcomeOf = ({jsonResponse}: ApiResponse) => readOutcome(jsonResponse.data)?.cod_respuesta
const readOutcome = optional(record({cod_respuesta: whole}))

export async function fetchQrSale(qrId: string, timeout = 120): Promise<{sale: QrSale} | {error: QrPaymentError}> {
  // The content of a code can hold characters with a meaning in a query: `a&b` must be sent as
  // `a%26b` to remain one value.
  const answer = await ask(`${paths.qrPaymentRead}?qr_id=${encodeURIComponent(qrId)}`, 'GET', {}, timeout)
  if (answer.hasError) return {error: {message: ''}}
  const code = outcomeOf(answer)
  // A missing result code also ends here, as `undefined` is not 0.
  if (code !== 0) return {error: {code, message: messageOf(answer.jsonResponse)}}
  // `readQrSale` throws on data it cannot interpret, such as an amount of `12.000`. The caller
  // then gets an error without a code, as after a failed request, and not an exception.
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
  /** The wallet's encrypted authorisation. */
  data_billetera?: object
}

function refusalOf(code: number, {jsonResponse}: ApiResponse) {
  const message = messageOf(jsonResponse)
  return {kind: 'refused', refusal: {code, message}, message} as const
}

export async function sendQrPayment(request: QrPaymentRequest): Promise<OrderEvidence<undefined, QrPaymentError>> {
  const response = await ask(paths.qrPaymentStart, 'POST', request)
  const evidence = readOrderResponse(response, ({code, status, message}): QrPaymentError =>
    // A response without a code in its body comes from a gateway, whose message says nothing about the sale.
    code ? {code: Number(code), message} : {code: status, message: ''},
  )
  // The result code counts only for an order that was taken; other evidence already says how the
  // request ended.
  if (evidence.kind !== 'taken') return evidence
  const outcome = outcomeOf(response)
  if (outcome === 1) return refusalOf(outcome, response)
  // Just 0 confirms the order and just 1 refuses it. Any other code, say 7, or none at all leaves
  // the outcome open.
  return outcome === 0 ? evidence : {kind: 'nothing'}
}

export async function askQrPayment(transactionId: string): Promise<PaymentEvidence<undefined, QrPaymentError>> {
  const path = `${paths.qrPaymentPoll}?transaccion_id=${encodeURIComponent(transactionId)}`
  const response = await ask(path, 'GET', {}, 10)
  if (response.hasError) return {kind: 'nothing', noResponse: true}
  const code = codeIn(response.jsonResponse)
  // The result code is read only from a response with code 200, so the body of a 404 cannot pass
  // for a refusal.
  const outcome = code === '200' ? outcomeOf(response) : undefined
  if (outcome === 0) return {kind: 'paid', receipt: undefined}
  // Stricter than `sendQrPayment`: here every result code other than 0 is a refusal, not just 1.
  if (outcome !== undefined) return refusalOf(outcome, response)
  return code === '404'
    ? {kind: 'nothing', notFound: true}
    : {kind: 'nothing', message: messageOf(response.jsonResponse)}
}
