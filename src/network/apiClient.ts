import {showWaiting} from '../design/waiting'
import {log} from '../platform/log'
import {
  bodyCode,
  findObject,
  isServerError,
  isUnauthorized,
  parseObject,
  type HttpAnswer,
  type Json,
  type Method,
} from './http'
import {signedExchange} from './signature'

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
  const {baseUrl, method = 'POST', timeout = 30, showLoader = false} = request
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
    const answer = await signedExchange({url: baseUrl + path, method, body, timeout})
    // The person who asked has left.
    if (!answer) return Object.assign(response, {hasError: true, statusCode: 401})
    if (timeout > 0 && answer.status === 408) {
      const timedOut = {wasTimeout: true, hasError: true, statusCode: 0}
      Object.assign(response, {...timedOut, strResponse: 'timeout', errorTechMessage: 'Timeout'})
    } else {
      classify(response, answer, request)
    }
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

function classify(response: ApiResponse, {status, text}: HttpAnswer, request: ApiRequest) {
  const {okCodes = [200], acceptsAnyCode = false} = request
  const fail = (errorTechMessage: string, userErrorMessage: string) =>
    Object.assign(response, {hasError: true, errorTechMessage, userErrorMessage})
  const hasFailed = isUnauthorized(status) || isServerError(status)
  // A failing server may answer with a page instead.
  const json = hasFailed ? (findObject(text) ?? {}) : parseObject(text)
  Object.assign(response, {completed: true, statusCode: status, strResponse: text, jsonResponse: json})
  if (isUnauthorized(status)) return fail('', '')
  if (isServerError(status)) return fail('Error - HTTP status code 5XX, server error', serverTrouble)
  if (status === 400) return fail('HTTP status 400 Bad Request', serverTrouble)
  const userMessage = typeof json.userMessage === 'string' ? json.userMessage : serverTrouble
  if (!('statusCode' in json)) return fail('Error - API Con formato incorrecto', userMessage)
  if (!acceptsAnyCode && !okCodes.includes(bodyCode(json))) return fail('', userMessage)
}
