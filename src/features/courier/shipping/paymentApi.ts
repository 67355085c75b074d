import type {ApiResponse} from '../../../network/apiClient'
import type {PaymentState} from '../../../session/payments/road'
import {sendCourierPost} from '../courierApi'

/** "notStarted" when the back end did not even try to take the money. */
export type Refusal = {reason: 'notStarted' | 'noBalance' | 'declined' | 'failed'; message: string}

const codeOf = ({jsonResponse}: ApiResponse) => String(jsonResponse.statusCode)
const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

/** What the back end itself says no to; a gateway's trouble or an ended session says nothing of the money. */
const refuses = (response: ApiResponse) => ['400', '409', '422'].includes(codeOf(response))

export async function startShipmentPayment(body: Record<string, unknown>): Promise<PaymentState<never, Refusal>> {
  const response = await sendCourierPost('motorpagoenvios_inicio_post', body)
  if (refuses(response)) {
    return {kind: 'refused', refusal: {reason: 'notStarted', message: textOf(response.jsonResponse.userMessage)}}
  }
  return {kind: codeOf(response) === '200' ? 'running' : 'silent'}
}

const reasons: Record<number, Refusal['reason']> = {1: 'noBalance', 2: 'declined'}

export async function queryShipmentPaymentStatus(transaccion_id: string): Promise<PaymentState<true, Refusal>> {
  const response = await sendCourierPost('envios_estadoconsulta_get', {transaccion_id}, {showLoader: false})
  const code = codeOf(response)
  if (code === '206') return {kind: 'running'}
  if (code === '404') return {kind: 'unknown'}
  const {data, userMessage} = response.jsonResponse
  if (refuses(response)) return {kind: 'refused', refusal: {reason: 'failed', message: textOf(userMessage)}}
  if (response.hasError || code !== '200' || typeof data !== 'object' || !data) {
    return {kind: 'silent'}
  }
  const {response_code, user_message} = data as Record<string, unknown>
  const reason = reasons[response_code as number]
  return reason ? {kind: 'refused', refusal: {reason, message: textOf(user_message)}} : {kind: 'paid', receipt: true}
}
