/*
 * Sends one signed call for the store's modules and reports it in a StoreApiResponse that is
 * filled in step by step. The answer passes through signedExchange and judge, and the inner
 * classify then turns the verdict into flags and two messages, one for the person and one
 * technical. Exceptions are caught and become a failed response. Afterwards the order is fixed:
 * afterCall, then restart if the session has ended, then the dialog.
 */
import {showConfirm} from '../design/dialogs'
import {log} from '../platform/log'
import {setting} from '../platform/settings'
import {AppConfig} from './endpoints'
import {bodyCode, type HttpAnswer, type Json, type Method} from './http'
import {signedExchange} from './signature'
import {judge} from './verdict'

export type StoreApiRequest = {
  path?: string
  baseUrl?: string
  method?: Method
  okCodes?: number[]
  /** Seconds; 0 means no limit. */
  timeout?: number
  /**
   * Both hooks run once for each call. afterCall also follows a failure and comes before the
   * dialog, which suits a loading indicator.
   */
  beforeCall?: () => void
  afterCall?: () => void
  /** The session has ended: the store module begins anew. */
  restart?: () => void
}

type StoreApiOptions = {
  /** Tells the person of a failure. */
  showError?: boolean
  /** The inner "statusCode" must be an accepted one too. */
  checkDataStatus?: boolean
  /**
   * Sends the setting STORE_FIREWALL_COOKIE as the Cookie header.
   */
  addFirewallCookie?: boolean
  onErrorClosed?: () => void
}

export type StoreApiResponse = {
  /**
   * True once an answer was judged, even a refusal. It is false after a time-out or an exception.
   */
  completed: boolean
  wasTimeout: boolean
  hasError: boolean
  statusCode: number
  jsonResponse: Json
  strResponse: string
  needResetToken: boolean
  needRestart: boolean
  /**
   * Starts as the caller's option, but is switched off when the session has ended, so it tells
   * whether a failure is shown.
   */
  showError: boolean
  /**
   * Holds a general text from the start, also in a successful response, so check hasError first.
   */
  errorUserMessage: string
  errorTechMessage: string
  /** The operation, as its caller calls it. */
  methodFromCall: string
}

const tryAgain = 'Por favor vuelve a intentarlo'

/** One call of the store's modules: like other features' calls, but it tells the person of a failure by itself. */
export async function storeApiSend(
  request: StoreApiRequest,
  body: Json,
  methodFromCall: string,
  {showError = true, checkDataStatus = true, addFirewallCookie = false, onErrorClosed}: StoreApiOptions = {},
): Promise<StoreApiResponse> {
  const {path = 'telefono/personas/storeinput', baseUrl, method = 'POST', timeout = 30, okCodes = [200]} = request
  const response: StoreApiResponse = {
    completed: false,
    wasTimeout: false,
    hasError: false,
    statusCode: 500,
    jsonResponse: {},
    strResponse: '',
    needResetToken: false,
    needRestart: false,
    showError,
    errorUserMessage: 'Error inesperado; compruebe su conexión a internet',
    errorTechMessage: '',
    methodFromCall,
  }
  // The extra fields are applied last, so they win over what classify has already stored.
  const fail = (errorUserMessage: string, errorTechMessage: string, more: Partial<StoreApiResponse> = {}) =>
    Object.assign(response, {hasError: true, errorUserMessage, errorTechMessage, ...more})
  request.beforeCall?.()
  try {
    const url = (baseUrl || AppConfig.endpoints.peopleBase) + path
    const headers = addFirewallCookie ? {Cookie: setting('STORE_FIREWALL_COOKIE')} : undefined
    const answer = await signedExchange({url, method, body, timeout, headers})
    if (!answer) {
      // The person who asked has left: there is nobody to tell, and nothing to begin anew.
      Object.assign(response, {hasError: true, showError: false, statusCode: 401})
    } else {
      classify(answer)
    }
  } catch (error) {
    log.error(`Request Error => ${methodFromCall}`, error)
    // Also reached when judge throws, as it does for a successful status whose body is no object.
    fail(tryAgain, `Error - Exception error ${String(error)}`, {completed: false, statusCode: -1})
  }
  // Needs no finally, because the catch above lets the function go on after a failed exchange.
  request.afterCall?.()
  if (response.needRestart) request.restart?.()
  if (response.hasError && response.showError) {
    await showConfirm({
      title: 'Tuvimos un problema de conexión',
      message: response.errorUserMessage,
      primaryLabel: 'ENTENDIDO',
    })
    onErrorClosed?.()
  }
  return response

  function classify(answer: HttpAnswer) {
    // Unlike sendSignedPost, this passes okCodes in each case, so the outer code is checked even
    // with checkDataStatus false.
    const {kind, json} = judge(answer, {timeout, okCodes})
    const said = words(json)
    // Stored for each verdict first; the time-out below then takes back completed, the status and
    // the text.
    Object.assign(response, {completed: true, statusCode: answer.status, strResponse: answer.text, jsonResponse: json})
    const badRequest = said.technicalMessage ?? 'Error - HTTP status 400 Bad Request'
    switch (kind) {
      case 'late':
        const timedOut = {completed: false, wasTimeout: true, statusCode: 0, strResponse: 'timeout'}
        return fail('Tiempo agotado', 'Tiempo agotado', timedOut)
      case 'sessionEnded':
        // No message is set, since showError false prevents the dialog and restart takes its
        // place.
        return Object.assign(response, {hasError: true, showError: false, needRestart: true, needResetToken: true})
      case 'serverError':
        return fail(tryAgain, said.technicalMessage ?? 'Error - HTTP status code 5XX, server error')
      case 'badRequest':
        return fail(`Ups! Tuvimos un problema, ${said.userMessage ?? tryAgain}`, badRequest)
      case 'noCode':
        return fail(tryAgain, 'Error - API Con formato incorrecto')
      case 'refused':
        return fail(said.userMessage ?? tryAgain, badRequest)
    }
    // Only an accepted outer answer gets here. Without data there is no inner code to check, and
    // the call stays a success.
    if (!checkDataStatus || !json.data) return
    const data = json.data as Json
    // The inner code is held to the same okCodes. With an outer "200" and an inner "500" the call
    // fails, although statusCode still says HTTP 200.
    if (okCodes.includes(bodyCode(data))) return
    const inner = words(data)
    fail(inner.userMessage ?? response.errorUserMessage, inner.technicalMessage ?? '')
  }
}

/**
 * Drops values that are no text, so the ?? fallbacks apply to them as well.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)
const words = (json: Json) => ({
  userMessage: textOf(json.userMessage),
  technicalMessage: textOf(json.technicalMessage),
})
