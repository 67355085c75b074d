import {showAlert} from '../design/dialogs'
import {resetToRoute} from '../design/navigation'
import {showWaiting} from '../design/waiting'
import {log} from '../platform/log'
import {credentials} from './credentials'
import {AppConfig} from './endpoints'
import {bodyCode, exchange, parseObject, type HttpAnswer, type Method} from './http'
import {signedHeaders} from './signature'

export type Json = Record<string, unknown>

export type SignedPostResponse = {
  hasError: boolean
  exception?: Error
  /** The HTTP status; 0 after a time-out, -1 after an exception. */
  statusCode: number
  jsonResponse: Json
  strResponse: string
}

export type SignedPostOptions = {
  sign?: boolean
  method?: 'GET' | 'POST' | 'PUT'
  showLoader?: boolean
  baseUrl?: string
  okCodes?: number[]
  /** Compares the body's "statusCode" with `okCodes`, and shows a dialog after a failure. */
  checkStatus?: boolean
  errorTitle?: string
  errorMessage?: string
  /** The caller begins a new device session itself after a 401 or 403. */
  reRegisterOnUnauthorized?: boolean
  onErrorClosed?: () => void
  /** Seconds; 0 means no limit. */
  timeout?: number
}

const badRequest = 'Error - HTTP status 400 Bad Request'
const badFormat = 'Error - API Con formato incorrecto'

/** One signed exchange with the app's own API families: overlay, call, verdict, dialog. */
export async function sendSignedPost(
  path: string,
  body: Json,
  {
    sign = true,
    method = 'POST',
    showLoader = true,
    baseUrl = AppConfig.endpoints.securityBase,
    okCodes = [200],
    checkStatus = true,
    errorTitle = 'Tuvimos un problema',
    errorMessage = 'Error inesperado, compruebe su conexión a internet',
    reRegisterOnUnauthorized = false,
    onErrorClosed,
    timeout = 30,
  }: SignedPostOptions = {},
): Promise<SignedPostResponse> {
  const stopWaiting = showLoader ? showWaiting() : undefined
  const response = newResponse()
  let complaint: string | undefined
  try {
    const answer = await send({path, body, baseUrl, method, timeout, sign})
    if (timeout > 0 && answer.status === 408) {
      markTimeout(response)
      complaint = 'Tiempo agotado'
    } else {
      complaint = judge(response, answer)
    }
  } catch (error) {
    markException(response, error)
    complaint = response.exception?.message === badRequest ? badRequestMessage : errorMessage
  } finally {
    stopWaiting?.()
  }
  if (isUnauthorized(response)) {
    if (!reRegisterOnUnauthorized) resetToRoute('/')
    return response
  }
  if (complaint !== undefined && checkStatus) {
    await showAlert({kind: 'error', title: errorTitle, message: complaint, primaryLabel: 'Entendido'})
    onErrorClosed?.()
  }
  return response

  function judge(into: SignedPostResponse, answer: HttpAnswer): string | undefined {
    into.statusCode = answer.status
    into.strResponse = answer.text
    if (isUnauthorized(into)) {
      into.hasError = true
      return undefined
    }
    if (isServerError(answer.status)) {
      into.hasError = true
      return errorMessage
    }
    if (answer.status === 400) throw new Error(badRequest)
    into.jsonResponse = parseObject(answer.text)
    if (!('statusCode' in into.jsonResponse)) throw new Error(badFormat)
    if (!checkStatus || okCodes.includes(bodyCode(into.jsonResponse))) return undefined
    into.hasError = true
    return userMessage(into.jsonResponse) ?? errorMessage
  }
}

const badRequestMessage = 'Ups! Tuvimos un problema, por favor vuelve a intentarlo'

/** For callers that do not wait: exactly one of the two callbacks runs. */
export function sendAsyncRequest(
  path: string,
  body: Json,
  baseUrl: string,
  onError: (response: SignedPostResponse) => void,
  onSuccess: (response: SignedPostResponse) => void,
): void {
  const response = newResponse()
  send({path, body, baseUrl: baseUrl || AppConfig.endpoints.securityBase, method: 'POST', timeout: 30, sign: true})
    .then(answer => {
      if (answer.status === 408) {
        markTimeout(response)
        return onError(response)
      }
      response.statusCode = answer.status
      response.strResponse = answer.text
      if (isUnauthorized(response)) {
        response.hasError = true
        onError(response)
        return resetToRoute('/')
      }
      response.jsonResponse = parseObject(answer.text)
      const accepted =
        answer.status === 200 && 'data' in response.jsonResponse && bodyCode(response.jsonResponse) === 200
      response.hasError = !accepted
      return accepted ? onSuccess(response) : onError(response)
    })
    .catch(error => {
      markException(response, error)
      onError(response)
    })
}

/** The people API without overlay or dialog; the caller reads the body's own code. */
export async function postPersonasJson(
  path: string,
  body: Json,
  {
    method = 'POST',
    baseUrl = AppConfig.endpoints.peopleBase,
    timeout = 35,
  }: {method?: 'GET' | 'DELETE' | 'POST'; baseUrl?: string; timeout?: number} = {},
): Promise<SignedPostResponse> {
  const response = newResponse()
  try {
    const answer = await send({path, body, baseUrl, method, timeout, sign: true})
    if (timeout > 0 && answer.status === 408) {
      markTimeout(response)
      return response
    }
    response.statusCode = answer.status
    response.strResponse = answer.text
    if (answer.status === 400) throw new Error(badRequest)
    if (isUnauthorized(response)) {
      resetToRoute('/')
      throw new Error('Usuario no autorizado - HTTP status code 401')
    }
    if (isServerError(answer.status)) throw new Error('Error - HTTP status code 5XX')
    response.jsonResponse = parseObject(answer.text)
    if (!('statusCode' in response.jsonResponse)) throw new Error(badFormat)
  } catch (error) {
    markException(response, error)
  }
  return response
}

type Call = {path: string; body: Json; baseUrl: string; method: Method; timeout: number; sign: boolean}

async function send({path, body, baseUrl, method, timeout, sign}: Call): Promise<HttpAnswer> {
  if (sign) await credentials.registering
  const text = JSON.stringify(body)
  const url = baseUrl + path
  const answer = await exchange({url, method, headers: signedHeaders(text, sign), body: text, timeout})
  log.debug(`${method} ${url} => ${answer.status}`)
  return answer
}

const newResponse = (): SignedPostResponse => ({hasError: false, statusCode: 500, jsonResponse: {}, strResponse: ''})

function markTimeout(response: SignedPostResponse) {
  Object.assign(response, {hasError: true, statusCode: 0, strResponse: 'timeout', jsonResponse: {}})
}

function markException(response: SignedPostResponse, error: unknown) {
  const exception = error instanceof Error ? error : new Error(String(error))
  log.debug('Request Error => ', exception.message)
  Object.assign(response, {hasError: true, statusCode: -1, exception})
}

const isUnauthorized = ({statusCode}: SignedPostResponse) => statusCode === 401 || statusCode === 403
const isServerError = (status: number) => String(status).startsWith('5')

function userMessage(json: Json): string | undefined {
  return typeof json.userMessage === 'string' ? json.userMessage : undefined
}
