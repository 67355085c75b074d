import {credentials, rememberPerson} from './credentials'
import {computeHmacHex} from './crypto'
import {exchange, isUnauthorized, requestTimeoutResponse, type Exchange, type HttpAnswer, type Json} from './http'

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
  /** A function when the body depends on the session. */
  body: Json | (() => Json)
  sign?: boolean
  headers?: Record<string, string>
  /** Replaces HTTP statuses that usually mean an ended session, but have another meaning for this request. */
  statusMeans?: Record<number, number>
}

/**
 * Sends a signed request. Returns `undefined` when the user has signed out meanwhile, so that the next user sees
 * neither the response nor an error. Also returns `undefined` when the phone could not be registered: the start of the
 * app reports that. While a new phone still waits for its registration, the request times out.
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
    if (!isSamePerson()) return undefined
    if (hasWaited && !credentials.accessToken) return credentials.registering && requestTimeoutResponse
    const text = JSON.stringify(typeof body === 'function' ? body() : body)
    const answer = await exchange({...call, headers: {...signedHeaders(text, sign), ...headers}, body: text})
    if (!isSamePerson()) return undefined
    const status = statusMeans[answer.status]
    if (status) return {...answer, status}
    if (sign) credentials.areAccepted ||= !isUnauthorized(answer.status)
    return answer
  } catch (error) {
    if (isSamePerson()) throw error
    return undefined
  }
}
