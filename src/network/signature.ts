import {credentials, noteRefusedSession, rememberPerson} from './credentials'
import {computeHmacHex} from './crypto'
import {exchange, isUnauthorized, type Exchange, type HttpAnswer, type Json} from './http'

/** The signature covers the exact text that is sent. */
export function signedHeaders(text: string, sign = true): Record<string, string> {
  const headers: Record<string, string> = {'Content-Type': 'application/json'}
  if (sign && credentials.accessToken) {
    headers.access_token = credentials.accessToken
    headers.firma = credentials.secret ? computeHmacHex(credentials.secret, text) : ''
  }
  return headers
}

type SignedExchange = Omit<Exchange, 'headers' | 'body'> & {
  /** A function where the body itself depends on the session. */
  body: Json | (() => Json)
  sign?: boolean
  headers?: Record<string, string>
  /** HTTP statuses that say nothing of the app's session here, and those that they are as good as. */
  statusMeans?: Record<number, number>
}

/**
 * Sends a body under the signature of the phone's session. Gives nothing when the person who asked has left meanwhile:
 * neither the answer nor its failure is for whoever came next. Nor when the phone could not be registered, of which the
 * start tells by itself.
 */
export async function signedExchange({
  body,
  sign = true,
  headers,
  statusMeans = {},
  ...call
}: SignedExchange): Promise<HttpAnswer | undefined> {
  const isSamePerson = rememberPerson()
  try {
    const hasWaited = sign && !!credentials.registering
    if (hasWaited) await credentials.registering
    if (!isSamePerson() || (hasWaited && !credentials.accessToken)) return undefined
    const text = JSON.stringify(typeof body === 'function' ? body() : body)
    const answer = await exchange({...call, headers: {...signedHeaders(text, sign), ...headers}, body: text})
    if (!isSamePerson()) return undefined
    const status = statusMeans[answer.status]
    if (status) return {...answer, status}
    const isRefused = isUnauthorized(answer.status)
    if (sign) credentials.areAccepted ||= !isRefused
    if (sign && isRefused) noteRefusedSession()
    return answer
  } catch (error) {
    if (isSamePerson()) throw error
    return undefined
  }
}
