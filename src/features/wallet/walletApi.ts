import {walletGatewayRequest, type WalletGatewayOptions} from '../../network/wallet'
import {log} from '../../platform/log'
import {deletePinSavedLocally} from '../../session/keys/sessionKeys'
import {takeOverPendingSession} from '../../session/keys/walletSession'
import {or, orEmpty, record, text} from '../../values/records'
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
export const readAnswer = record({
  statusCode: or(text, ''),
  userMessage: or(text, ''),
  body: orEmpty(readBody),
  /** In its place, with some operations. */
  data: value => value,
})

export type WalletOptions = Omit<WalletGatewayOptions, 'sessionPin'> & {
  /** Of an operation that is followed to its end: nobody is asked for another one on the way. */
  pin?: string
}

/** Asks for the PIN of who has not typed it within the last ten minutes; gives nothing when they don't. */
export async function sendWithPin(operation: string, data: Record<string, unknown>, {pin, ...options}: WalletOptions) {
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
    const {statusCode, userMessage, body, data: outerData} = readAnswer(jsonResponse.data ?? {})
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
