import {notMade} from '../../network/change'
import {rememberPerson} from '../../network/credentials'
import {isUnauthorized} from '../../network/http'
import type {Answer} from '../../network/operation'
import {walletGatewayRequest, type WalletGatewayOptions} from '../../network/wallet'
import {log} from '../../platform/log'
import {deletePinSavedLocally} from '../../session/keys/sessionKeys'
import {takeOverPendingSession} from '../../session/keys/walletSession'
import {map, or, orEmpty, record, text} from '../../values/records'
import {getSavedPinOrRequest} from '../pin'
import {readWalletHome, type WalletHomeInfo} from './walletData'

/** What an operation of the wallet answers, whether it did what was asked or not. */
export type WalletAnswer = {
  /**
   * "200" after a success, otherwise the wallet's own code; empty when there was no answer at all, "no-pin" when nothing
   * was asked because the person has not given their PIN.
   */
  code: string
  /** What the wallet says to the person. */
  message: string
  /** The same in other words, where it has more to say of a refusal. */
  detail?: string
  /** What the operation itself says of how it went, where it does. */
  innerCode: string
  data: unknown
  /** The operation itself says so. Without that it may have been carried out all the same. */
  isCertain: boolean
  /** That of the call, for the reports; 408 when nothing came in time. */
  status?: number
}

const readBody = record({
  statusCode: or(text, ''),
  userMessage: or(text, ''),
  technicalMessage: or(text, ''),
  errorMessage: or(text, ''),
  data: value => value,
})
/** Some refusals say more beside the answer. */
const readOuterError = orEmpty(record({ErrorMessage: or(text, '')}))

/** What the wallet says, opened or in the place of an opened answer. */
const readOwnAnswer = record({
  statusCode: or(text, ''),
  userMessage: or(text, ''),
  body: orEmpty(readBody),
  /** In its place, with some operations. */
  data: value => value,
})

/** What forms answer is JSON inside a text, which only those that tell something need to have. */
const readFormAnswer = record({status_code: text, body: or(text, '{}')})

function readAnswer(answer: unknown) {
  const fields = map(answer ?? {})
  if (!('status_code' in fields)) return readOwnAnswer(fields)
  const {status_code: statusCode, body} = readFormAnswer(fields)
  return readOwnAnswer({statusCode, data: map(JSON.parse(body)).data})
}

export type WalletOptions = Omit<WalletGatewayOptions, 'sessionPin'> & {
  /** Of an operation that is followed to its end: nobody is asked for another one on the way. */
  pin?: string
}

/** Asks for the PIN of who has not typed it within the last ten minutes; gives nothing when they don't. */
async function sendWithPin(operation: string, data: Record<string, unknown>, {pin, ...options}: WalletOptions) {
  const sessionPin = pin ?? (await getSavedPinOrRequest()).pin
  return sessionPin ? walletGatewayRequest(data, operation, {sessionPin, ...options}) : undefined
}

/** One operation with the person's PIN. It never fails: the code tells how it went. */
export async function askWallet(
  operation: string,
  data: Record<string, unknown>,
  options: WalletOptions = {},
): Promise<WalletAnswer> {
  const result = await sendWithPin(operation, data, options)
  if (!result) return {code: 'no-pin', message: '', innerCode: '', data: undefined, isCertain: true}
  const {hasError, statusCode: status, jsonResponse} = result
  try {
    const {statusCode, userMessage, body, data: outerData} = readAnswer(jsonResponse.data)
    // A PIN that no longer counts costs a try each time: the next call has to ask for the new one.
    if (statusCode === '403' && hasError) await deletePinSavedLocally()
    return {
      code: statusCode,
      message: body.userMessage || userMessage,
      detail: body.technicalMessage || body.errorMessage || readOuterError(jsonResponse.error).ErrorMessage,
      innerCode: body.statusCode,
      data: body.data ?? outerData,
      isCertain: !hasError,
      status,
    }
  } catch (error) {
    log.error(`[${operation}] unreadable answer: `, error)
    return {code: '', message: '', innerCode: '', data: undefined, isCertain: false, status}
  }
}

/** The code of whom the wallet no longer knows on this phone: they have opened it on another one. */
export const sessionClosed = 'closed'

type Question = Omit<WalletOptions, 'showErrorDialog'> & {
  /** Codes beside "200" with which an operation has been carried out, or told something. */
  accepts?: (code: string) => boolean
}

/**
 * One operation with the person's PIN. It never fails and shows nothing: `read` takes the result out of the answer, and
 * whatever can't be read counts as lost.
 */
export async function askGateway<Data>(
  operation: string,
  data: Record<string, unknown>,
  read: (result: unknown, said: {code: string; message: string}) => Data,
  {accepts = () => false, ...options}: Question = {},
): Promise<Answer<Data>> {
  const isSamePerson = rememberPerson()
  const said = await askWallet(operation, data, {showLoading: false, ...options, showErrorDialog: false})
  const {isCertain, message, detail, status} = said
  if (!isSamePerson()) return {...notMade, isSignedOut: true}
  if (said.code === 'no-pin') return {...notMade, isCancelled: true}
  if (!isCertain) {
    if (said.code === '404') {
      // A newer session, of which this phone has not heard yet, may have taken its place.
      const {pin: _, ...anew} = options
      return (await takeOverPendingSession())
        ? askGateway(operation, data, read, {accepts, ...anew})
        : {...notMade, code: sessionClosed}
    }
    const isTurnedAway = said.code === '403' || isUnauthorized(status ?? 0)
    return isTurnedAway ? {...notMade, message, code: said.code} : {kind: 'lost', status}
  }
  // What the operation says of itself holds over what the wallet says of the call.
  const code = said.code === '200' ? said.innerCode || said.code : said.code
  if (code !== '200' && !accepts(code)) {
    // Who has nothing to say but that they failed may have done so after the deed.
    const isClear = !!message || !/^(5|$)/.test(code)
    return isClear ? {kind: 'refused', message, code, details: {detail}} : {kind: 'lost', status}
  }
  try {
    return {kind: 'answer', data: read(said.data, {code, message})}
  } catch (error) {
    // The reason names keys, never what stands in them.
    log.error(`[${operation}] unreadable answer: `, error)
    return {kind: 'lost', status}
  }
}

export type WalletHomeFailure =
  /** The PIN was not given. */
  | 'cancelled'
  /** The wallet no longer knows the session of this phone. */
  | 'closed'
  /** No answer, of which the person has been told where `showErrorDialog` was on. */
  | 'unanswered'
  /** An answer that shows nothing. */
  | 'refused'

export async function fetchWalletHome(options: WalletOptions): Promise<WalletHomeInfo | WalletHomeFailure> {
  const {code, data} = await askWallet('gateway_usuarios_consultar', {}, options)
  if (code === 'no-pin') return 'cancelled'
  if (!code) return 'unanswered'
  // A newer session, of which this phone has not heard yet, may have taken its place.
  if (code === '404') return (await takeOverPendingSession()) ? fetchWalletHome(options) : 'closed'
  if (code !== '200') return 'refused'
  try {
    return readWalletHome(data)
  } catch (error) {
    log.error('[WalletBloc][getHomeInfo] Error fetching wallet home data. ', error)
    return 'refused'
  }
}
