import {showWaiting} from '../design/waiting'
import {log} from '../platform/log'
import {AppConfig} from './endpoints'
import type {HttpAnswer, Json, Method} from './http'
import {signedExchange} from './signature'
import {judge, startAgain, type Verdict} from './verdict'

/** How one feature calls one API family. */
export type ApiRequest = {
  baseUrl: string
  method?: Method
  /** Seconds for the whole exchange; 0 means no limit. */
  timeout?: number
  /** Values of the body's "statusCode" that count as success. */
  okCodes?: number[]
  /** Takes any "statusCode" for a success: the caller reads the inner "status_code" itself. */
  acceptsAnyCode?: boolean
  /** An answer without a "statusCode" of its own counts by its HTTP status. */
  mayLackCode?: boolean
  /** Only what begins a session goes without a signature. */
  sign?: boolean
  headers?: Record<string, string>
  /** The caller sees to an ended session itself: the app does not begin anew. */
  handlesSignOut?: boolean
  showLoader?: boolean
}

/** What came of a call. It is returned, never thrown; the caller shows `userErrorMessage` where a person waits. */
export type ApiResponse = {
  /** An answer arrived and could be read. */
  completed: boolean
  wasTimeout: boolean
  hasError: boolean
  exception?: unknown
  /** The HTTP status; 0 after a time-out, -1 after an exception. */
  statusCode: number
  jsonResponse: Json
  strResponse: string
  /** For developers. */
  errorTechMessage: string
  userErrorMessage: string
}

const serverTrouble = 'Ups! Tuvimos un problema con el servidor, por favor vuelve a intentarlo'

/** One signed call of a feature, without a dialog of its own. */
export async function signedJsonPost(request: ApiRequest, path: string, body: Json): Promise<ApiResponse> {
  const {baseUrl, method = 'POST', timeout = 30, sign, headers, showLoader = false} = request
  const response: ApiResponse = {
    completed: false,
    wasTimeout: false,
    hasError: false,
    statusCode: 500,
    jsonResponse: {},
    strResponse: '',
    errorTechMessage: '',
    userErrorMessage: '',
  }
  const stopWaiting = showLoader ? showWaiting() : undefined
  try {
    const answer = await signedExchange({url: baseUrl + path, method, body, timeout, sign, headers})
    // The person who asked has left.
    if (!answer) return Object.assign(response, {hasError: true, statusCode: 401})
    classify(response, answer, {...request, timeout})
  } catch (exception) {
    Object.assign(response, {
      completed: false,
      hasError: true,
      statusCode: -1,
      exception,
      errorTechMessage: `Error - Exception error ${String(exception)}`,
    })
  } finally {
    stopWaiting?.()
  }
  log.debug(`${method} ${baseUrl}${path} => ${response.statusCode} ${response.errorTechMessage}`)
  return response
}

function classify(
  response: ApiResponse,
  answer: HttpAnswer,
  {timeout = 0, okCodes = [200], acceptsAnyCode, mayLackCode, handlesSignOut}: ApiRequest,
) {
  const {kind, json} = judge(answer, {timeout, okCodes: acceptsAnyCode ? undefined : okCodes, mayLackCode})
  if (kind === 'late') {
    const timedOut = {wasTimeout: true, hasError: true, statusCode: 0}
    return Object.assign(response, {...timedOut, strResponse: 'timeout', errorTechMessage: 'Timeout'})
  }
  const {status: statusCode, text: strResponse} = answer
  Object.assign(response, {completed: true, statusCode, strResponse, jsonResponse: json, hasError: kind !== 'accepted'})
  response.errorTechMessage = technicalMessages[kind] ?? ''
  if (kind === 'sessionEnded') return handlesSignOut ? undefined : startAgain()
  if (kind === 'accepted') return undefined
  const mayExplain = kind === 'refused' || kind === 'noCode'
  response.userErrorMessage = mayExplain && typeof json.userMessage === 'string' ? json.userMessage : serverTrouble
  return undefined
}

/** The people API for roads of money, which read each status and code themselves. */
export const postOrder = (path: string, body: Json, request: Partial<ApiRequest> = {}): Promise<ApiResponse> =>
  signedJsonPost({baseUrl: AppConfig.endpoints.peopleBase, timeout: 35, acceptsAnyCode: true, ...request}, path, body)

const technicalMessages: Partial<Record<Verdict['kind'], string>> = {
  serverError: 'Error - HTTP status code 5XX, server error',
  badRequest: 'HTTP status 400 Bad Request',
  noCode: 'Error - API Con formato incorrecto',
}
