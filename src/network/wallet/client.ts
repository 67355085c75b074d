import {showWaiting} from '@/design/waiting'
import {log} from '@/platform/log'
import {setting} from '@/platform/settings'
import {signedJsonPost} from '../apiClient'
import {credentials} from '../credentials'
import {paths} from '../endpoints'
import {codeIn, isUnauthorized, type HttpAnswer, type Json} from '../http'
import {signedExchange} from '../signature'
import {moduleEndpoints} from '../moduleEndpoints'
import {judge} from '../verdict'
import {walletContext} from './certificate'
import {WalletSessionCredentials} from './credentials'
import {
  buildEncryptedEnvelope,
  buildSessionEnvelope,
  checkGatewayResponse,
  newEnvelopeHeader,
  type Envelope,
  type EnvelopeHeader,
} from './envelope'

/** `jsonResponse` is the decrypted response after a success, and the unencrypted body after a refusal. */
export type ApiResult = {
  hasError: boolean
  /** The HTTP status; 408 after a time-out, -1 after an exception. */
  statusCode: number
  /** The status of the HTTP response also after an exception; `undefined` when there was none. */
  httpStatus?: number
  /** The app's own session has ended, and the app starts again. */
  isSignedOut?: boolean
  jsonResponse: Json
}

type Options = {
  /** PIN that the user has entered. By default, a fixed value which says that the app did not ask for it. */
  sessionPin?: string
  showLoading?: boolean
  /** Seconds. 0 means no limit. */
  timeout?: number
}

export type WalletGatewayOptions = Options & {
  method?: 'GET' | 'POST' | 'PUT'
  /** How the user was authenticated: "sesion", "pin" or "biometria". */
  metodoAutenticacion?: string
  /** Token of a wallet session other than the stored one. */
  token?: string
  sessionSecret?: string
}

const defaultPin = () => setting('WALLET_DEFAULT_PIN')

/** Sends an operation of the wallet session. Never throws: errors are part of the result. */
export function walletGatewayRequest(
  data: Json,
  operation: string,
  {
    sessionPin = defaultPin(),
    metodoAutenticacion = 'sesion',
    token = WalletSessionCredentials.walletSessionToken,
    sessionSecret = WalletSessionCredentials.walletSessionSecret ?? '',
    ...options
  }: WalletGatewayOptions = {},
): Promise<ApiResult> {
  return callWallet(moduleEndpoints().wallet.gateway, operation, options, header => {
    const body = {
      billetera_token: token,
      access_token: credentials.accessToken,
      sesionPin: sessionPin,
      transaccionTipo: operation,
      metodoAutenticacion,
      data,
    }
    return buildEncryptedEnvelope(walletContext(), body, header, sessionSecret)
  })
}

export type WalletSessionType = 'register' | 'authenticate'

/** Requests a wallet session: the first one with the data of the onboarding, or a new one for an open wallet. */
export function requestWalletSession(
  type: WalletSessionType,
  {sessionPin = defaultPin(), data, ...options}: Omit<Options, 'timeout'> & {data?: Json} = {},
): Promise<ApiResult> {
  const sesionTipo = type === 'register' ? 'REGISTRO' : 'AUTENTICAR'
  const {sessions} = moduleEndpoints().wallet
  return callWallet(sessions, sesionTipo, {showLoading: false, ...options}, header => {
    const body = {access_token: credentials.accessToken, sesionTipo, sesionPin: sessionPin, versionAutenticacion: 1}
    return buildSessionEnvelope(walletContext(), data ? {...body, data} : body, header)
  })
}

async function callWallet(
  path: string,
  operation: string,
  {method = 'POST', showLoading = true, timeout = 30}: Omit<WalletGatewayOptions, 'sessionPin'>,
  seal: (header: EnvelopeHeader) => Envelope,
): Promise<ApiResult> {
  const result: ApiResult = {hasError: false, statusCode: 500, jsonResponse: {}}
  const stopWaiting = showLoading ? showWaiting() : undefined
  const url = moduleEndpoints().wallet.peopleBase + path
  try {
    const header = newEnvelopeHeader()
    const answer = await signedExchange({url, method, body: () => seal(header), timeout})
    // The user has signed out meanwhile.
    if (!answer) return Object.assign(result, {hasError: true, statusCode: 401, isSignedOut: true})
    result.isSignedOut = isUnauthorized(answer.status) && (await hasSessionEnded())
    classify(result, answer, header, timeout)
  } catch (error) {
    log.debug('Request Error => ', String(error))
    Object.assign(result, {hasError: true, statusCode: -1})
  } finally {
    stopWaiting?.()
  }
  // Data and response are not logged: they may contain card numbers and PINs.
  log.debug(`${operation} ${url} => ${result.statusCode}${result.hasError ? ', failed' : ''}`)
  return result
}

/**
 * Asks another service after the wallet has refused a request, because the wallet also does that while the app's session
 * is valid. If the session has ended, the app starts again.
 */
async function hasSessionEnded(): Promise<boolean> {
  const {peopleBase: baseUrl} = moduleEndpoints().wallet
  return isUnauthorized((await signedJsonPost({baseUrl}, paths.validateDevice, {})).statusCode)
}

function classify(result: ApiResult, answer: HttpAnswer, header: EnvelopeHeader, timeout: number) {
  result.httpStatus = answer.status
  const {kind, json} = judge(answer, {timeout, okCodes: [200]})
  Object.assign(result, {statusCode: answer.status, jsonResponse: json})
  if (kind === 'badRequest') throw new Error('Error - HTTP status 400 Bad Request')
  if (kind === 'noCode') throw new Error('Error - API Con formato incorrecto')
  const inner = (json.data ?? {}) as Json
  result.hasError = kind !== 'accepted' || codeIn(inner) !== '200' || !inner.data
  if (!result.hasError) result.jsonResponse = checkGatewayResponse(inner.data as Json, header)
}
