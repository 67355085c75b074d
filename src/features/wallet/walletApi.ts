import {walletGatewayRequest, type WalletGatewayOptions} from '../../network/wallet'
import {log} from '../../platform/log'
import {deletePinSavedLocally} from '../../session/keys/sessionKeys'
import {or, orEmpty, record, text} from '../../values/records'
import {readWalletHome, type WalletHomeInfo} from './walletData'

/** What an operation of the wallet answers, whether it did what was asked or not. */
export type WalletAnswer = {
  /** "200" after a success, otherwise the wallet's own code; empty when there was no answer at all. */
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

const readAnswer = record({
  statusCode: or(text, ''),
  userMessage: or(text, ''),
  body: orEmpty(readBody),
  /** In its place, with some operations. */
  data: value => value,
})

/** One operation with the PIN that the person has just given. It never fails: the code tells how it went. */
export async function askWallet(
  operation: string,
  data: Record<string, unknown>,
  sessionPin: string,
  options: Omit<WalletGatewayOptions, 'sessionPin'> = {},
): Promise<WalletAnswer> {
  const {hasError, jsonResponse} = await walletGatewayRequest(data, operation, {sessionPin, ...options})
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
    }
  } catch (error) {
    log.error(`[${operation}] unreadable answer: `, error)
    return {code: '', message: '', innerCode: '', data: undefined, isCertain: false}
  }
}

export type WalletHomeFailure =
  /** The wallet no longer knows the session of this phone. */
  | 'closed'
  /** No answer, of which the person has been told where `showErrorDialog` was on. */
  | 'unanswered'
  /** An answer that shows nothing. */
  | 'refused'

export async function fetchWalletHome(
  pin: string,
  options: Omit<WalletGatewayOptions, 'sessionPin'>,
): Promise<WalletHomeInfo | WalletHomeFailure> {
  const {code, data} = await askWallet('gateway_usuarios_consultar', {}, pin, options)
  if (!code) return 'unanswered'
  if (code === '404') return 'closed'
  if (code !== '200') return 'refused'
  try {
    return readWalletHome(data)
  } catch (error) {
    log.error('[WalletBloc][getHomeInfo] Error fetching wallet home data. ', error)
    return 'refused'
  }
}
