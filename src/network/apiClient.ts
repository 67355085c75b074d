import {showWaiting} from '@/design/waiting'
import {log} from '@/platform/log'
import {AppConfig} from './endpoints'
import type {Json, Method} from './http'
import {signedExchange} from './signature'
import {judge, startAgain} from './verdict'

/** How one feature calls one API family. */
export type ApiRequest = {
  baseUrl: string
  method?: Method
  /** Seconds for the whole exchange; 0 means no limit. */
  timeout?: number
  /** An answer without a "statusCode" of its own counts by its HTTP status. */
  mayLackCode?: boolean
  /** Only what begins a session goes without a signature. */
  sign?: boolean
  headers?: Record<string, string>
  statusMeans?: Record<number, number>
  /** The caller sees to an ended session itself: the app does not begin anew. */
  handlesSignOut?: boolean
  showLoader?: boolean
}

/** What came of a call. It is returned, never thrown; the caller reads the codes in the body itself. */
export type ApiResponse = {
  /** No answer, or none that could be read. */
  hasError: boolean
  /** The HTTP status; 0 after a time-out, -1 after an exception. */
  statusCode: number
  jsonResponse: Json
}

/** One signed call of a feature, without a dialog of its own. */
export async function signedJsonPost(request: ApiRequest, path: string, body: Json): Promise<ApiResponse> {
  const {baseUrl, method = 'POST', timeout = 30, mayLackCode, sign, headers, statusMeans} = request
  const url = baseUrl + path
  const stopWaiting = request.showLoader ? showWaiting() : undefined
  try {
    const answer = await signedExchange({url, method, body, timeout, sign, headers, statusMeans})
    // The person who asked has left.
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

/** The people API for payments, which read each status and code themselves. */
export const postOrder = (path: string, body: Json, request: Partial<ApiRequest> = {}): Promise<ApiResponse> =>
  signedJsonPost({baseUrl: AppConfig.endpoints.peopleBase, timeout: 35, ...request}, path, body)
