/*
 * Sends a signed request and turns whatever happens into one SignedPostResponse, so callers
 * inspect fields instead of catching network errors. signedExchange makes the call, judge sorts
 * the answer, and the inner classify copies it into the response and picks the text for the
 * dialog. An ended session is handled before any dialog, usually by restarting the app. The two
 * wrappers at the end switch off overlay and dialog and add their own rules for what counts as a
 * failure.
 */
import {showAlert} from '../design/dialogs'
import {showWaiting} from '../design/waiting'
import {log} from '../platform/log'
import {AppConfig} from './endpoints'
import {isServerError, isUnauthorized, type HttpAnswer, type Json} from './http'
import {signedExchange} from './signature'
import {judge, startAgain} from './verdict'

export type SignedPostResponse = {
  hasError: boolean
  /**
   * Set by markException only, so a refusal by code or a time-out has hasError without an
   * exception.
   */
  exception?: Error
  /** The HTTP status; 0 after a time-out, -1 after an exception. */
  statusCode: number
  /**
   * Stays an empty object until an answer has been classified, so reading a key from it needs no
   * null check.
   */
  jsonResponse: Json
  strResponse: string
}

export type SignedPostOptions = {
  sign?: boolean
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  showLoader?: boolean
  baseUrl?: string
  /**
   * Without checkStatus these are ignored, and any code in the body is accepted.
   */
  okCodes?: number[]
  /** Compares the body's "statusCode" with `okCodes`, and shows a dialog after a failure. */
  checkStatus?: boolean
  errorTitle?: string
  errorMessage?: string
  errorLabel?: string
  /** The caller begins a new device session itself after a 401 or 403. */
  reRegisterOnUnauthorized?: boolean
  /**
   * Runs after the person has closed the failure dialog, and so not when checkStatus is false or
   * the session has ended.
   */
  onErrorClosed?: () => void
  /** Seconds; 0 means no limit. */
  timeout?: number
}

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
    errorLabel = 'Entendido',
    reRegisterOnUnauthorized = false,
    onErrorClosed,
    timeout = 30,
  }: SignedPostOptions = {},
): Promise<SignedPostResponse> {
  const stopWaiting = showLoader ? showWaiting() : undefined
  // The 500 is only a starting value: each path below replaces it with an HTTP status, 0, 401 or
  // -1.
  const response: SignedPostResponse = {hasError: false, statusCode: 500, jsonResponse: {}, strResponse: ''}
  let complaint: string | undefined
  try {
    const url = baseUrl + path
    const sendsBody = method === 'POST' || method === 'PUT'
    const answer = await signedExchange({url, method, body, sendsBody, timeout, sign})
    // For the person who asked the session has ended; whoever came next is not to notice.
    if (!answer) return Object.assign(response, {hasError: true, statusCode: 401})
    log.debug(`${method} ${url} => ${answer.status}`)
    // May throw for a bad request or a body without a code. Those cases then take the same path as
    // a failed connection.
    complaint = classify(answer)
  } catch (error) {
    markException(response, error)
    // The message tells a thrown HTTP 400 from other exceptions, so classify must throw this same
    // constant.
    complaint = response.exception?.message === badRequest ? badRequestMessage : errorMessage
  } finally {
    // Runs before the dialog opens, and also on the early return above, so the overlay can't stay
    // behind.
    stopWaiting?.()
  }
  // Must come before the dialog: classify has also returned a complaint for an ended session, and
  // this return keeps it from being shown.
  if (isUnauthorized(response.statusCode)) {
    if (!reRegisterOnUnauthorized) startAgain()
    return response
  }
  if (complaint !== undefined && checkStatus) {
    await showAlert({kind: 'error', title: errorTitle, message: complaint, primaryLabel: errorLabel})
    onErrorClosed?.()
  }
  return response

  function classify(answer: HttpAnswer): string | undefined {
    // Even without okCodes the body needs some code, because mayLackCode is not passed: an answer
    // of 200 with {} is still "noCode".
    const {kind, json} = judge(answer, {timeout, okCodes: checkStatus ? okCodes : undefined})
    response.hasError = kind !== 'accepted'
    if (kind === 'late') {
      Object.assign(response, {statusCode: 0, strResponse: 'timeout'})
      return 'Tiempo agotado'
    }
    // Filled before the throws below, so the body of a failed call stays readable. After a 400
    // with a userMessage, statusCode is -1 but jsonResponse still holds that message.
    Object.assign(response, {statusCode: answer.status, strResponse: answer.text, jsonResponse: json})
    if (kind === 'badRequest') throw new Error(badRequest)
    if (kind === 'noCode') throw new Error('Error - API Con formato incorrecto')
    if (kind === 'accepted') return undefined
    // The back end's own words are shown only for a refusal. A 5xx gets the general text even if
    // its body has a userMessage.
    return kind === 'refused' && typeof json.userMessage === 'string' ? json.userMessage : errorMessage
  }
}

const badRequest = 'Error - HTTP status 400 Bad Request'
const badRequestMessage = 'Ups! Tuvimos un problema, por favor vuelve a intentarlo'

function markException(response: SignedPostResponse, error: unknown) {
  const exception = error instanceof Error ? error : new Error(String(error))
  log.debug('Request Error => ', exception.message)
  // Leaves jsonResponse and strResponse as they are, because callers may still read them.
  Object.assign(response, {hasError: true, statusCode: -1, exception})
}

/** For callers that do not wait: exactly one of the two callbacks runs. */
export function sendAsyncRequest(
  path: string,
  body: Json,
  baseUrl: string,
  onError: (response: SignedPostResponse) => void,
  onSuccess: (response: SignedPostResponse) => void,
): void {
  // Defaults apply only to undefined, so an empty base URL is converted to fall back to the
  // default one.
  sendSignedPost(path, body, {baseUrl: baseUrl || undefined, showLoader: false, checkStatus: false})
    .then(response => {
      const {statusCode, jsonResponse} = response
      // Stricter than sendSignedPost: HTTP 201 with code "200" is accepted there but is an error
      // here, as is a body without "data".
      response.hasError ||= statusCode !== 200 || jsonResponse.statusCode !== '200' || !('data' in jsonResponse)
      // If a callback throws, the catch below logs it and the other callback does not run.
      return response.hasError ? onError(response) : onSuccess(response)
    })
    .catch(error => log.error('Request Error => ', error))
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
  const response = await sendSignedPost(path, body, {method, baseUrl, timeout, showLoader: false, checkStatus: false})
  const {statusCode} = response
  // Here a 401, 403 or 5xx becomes status -1 with an exception, so such callers can't tell them
  // apart by statusCode. The body is kept.
  if (isUnauthorized(statusCode)) {
    markException(response, new Error('Usuario no autorizado - HTTP status code 401'))
  } else if (isServerError(statusCode)) {
    markException(response, new Error('Error - HTTP status code 5XX'))
  }
  return response
}
