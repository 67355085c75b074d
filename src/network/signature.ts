import {credentials} from './credentials'
import {computeHmacHex} from './crypto'

/** The signature covers the exact text that is sent. */
export function signedHeaders(text: string, sign = true): Record<string, string> {
  const headers: Record<string, string> = {'Content-Type': 'application/json'}
  if (sign && credentials.accessToken) {
    headers.access_token = credentials.accessToken
    headers.firma = credentials.secret ? computeHmacHex(credentials.secret, text) : ''
  }
  return headers
}
