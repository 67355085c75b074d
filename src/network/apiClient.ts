import {showWaiting} from '@/design/waiting'
import {log} from '@/platform/log'
import {AppConfig} from './endpoints'
import type {Json, Method} from './http'
import {signedExchange} from './signature'
import {judge, startAgain} from './verdict'

/** Options of a request to one of the APIs. */
export type ApiRequest = {
  baseUrl: string
  method?: Method
  /** Seconds for the whole request. 0 means no limit. */
  timeout?: number
  /** A response without a `statusCode` of its own is judged by its HTTP status. */
  mayLackCode?: boolean
  /** `false` only for requests that create a session. */
  sign?: boolean
  headers?: Record<string, string>
  statusMeans?: Record<number, number>
  /** The caller handles an ended session: the app does not start again. */
  handlesSignOut?: boolean
  showLoader?: boolean
}

/** The result of a request. Errors are returned, not thrown. The caller reads the codes in the body. */
export type ApiResponse = {
  /** No response, or one that can't be read. */
  hasError: boolean
  /** The HTTP status; 0 after a time-out, -1 after an exception. */
  statusCode: number
  jsonResponse: Json
}

/** Sends a signed request. Shows no messages. */
export async function signedJsonPost(request: ApiRequest, path: string, body: Json): Promise<ApiResponse> {
  const {baseUrl, method = 'POST', timeout = 30, mayLackCode, sign, headers, statusMeans} = request
  const url = baseUrl + path
  const stopWaiting = request.showLoader ? showWaiting() : undefined
  try {
    const answer = await signedExchange({url, method, body, timeout, sign, headers, statusMeans})
    // The user has signed out meanwhile.
    if (!answer) return {hasError: true, statusCode: 401, jsonResponse: {}}
    const {kind, json} = judge(answer, {timeout, mayLackCode})
    log.debug(`${method} ${url} => ${answer.status} ${kind}`)
    if (kind === 'sessionEnded' && !request.handlesSignOut) startAgain()
    return {hasError: kind !== 'accepted', statusCode: kind === 'late' ? 0 : answer.status, jsonResponse: json}
  } catch (error) {
    log.debug(`${method} ${url} => ${String(error)}`)
    return {hasError: true, statusCode: -1, jsonResponse: {}}
  } finally {
    stopWaiting?.()
  }
}

/** Posts an order to the people API. For payments, which read the HTTP status and the codes themselves. */
export const postOrder = (path: string, body: Json, request: Partial<ApiRequest> = {}): Promise<ApiResponse> =>
  signedJsonPost({baseUrl: AppConfig.endpoints.peopleBase, timeout: 35, ...request}, path, body)
