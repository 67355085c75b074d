import {notMade} from '@/network/change'
import {rememberPerson} from '@/network/credentials'
import {codeIn, isUnauthorized, messageOf, type Json} from '@/network/http'
import {turnedAway, type Answer} from '@/network/operation'
import {walletGatewayRequest, type WalletGatewayOptions} from '@/network/wallet'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {log} from '@/platform/log'
import {deletePinSavedLocally} from '@/session/keys/sessionKeys'
import {takeOverPendingSession} from '@/session/keys/walletSession'
import {map, or, orUnreadable, record, text, type Reader} from '@/values/records'
import {getSavedPinOrRequest} from '@/features/pin'
import {readWalletHome, type WalletHomeInfo} from './walletData'

/** Adds the response's code and its message for the user, whose keys differ between operations. */
const withCode =
  <T>(reader: Reader<T>): Reader<T & {statusCode: string; userMessage: string}> =>
  (value, at) => {
    const fields = map(value, at)
    return {...reader(fields, at), statusCode: codeIn(fields), userMessage: messageOf(fields)}
  }

const body = withCode(record({technicalMessage: or(text, ''), errorMessage: or(text, ''), data: value => value}))
/** Some refusals have more details outside the encrypted response. */
const outerError = record({ErrorMessage: or(text, '')})
const readOuterError = or(outerError, outerError({}))

/** The wallet's response after decryption, or what came instead of an encrypted one. */
const ownAnswer = withCode(
  record({
    body: or(body, body({})),
    /** Some operations have their data here, without a `body`. */
    data: value => value,
  }),
)
const readOwnAnswer = or(ownAnswer, ownAnswer({}))

const readFields = or(map, {} as Json)

function readAnswer(answer: unknown) {
  const fields = readFields(answer)
  // Operations for bank accounts may respond one level deeper.
  if (!codeIn(fields) && codeIn(orUnreadable(map, {})(fields.data))) return readOwnAnswer(fields.data)
  // Operations for forms respond with JSON inside a text.
  const {body: form} = fields
  if (typeof form !== 'string' || !form) return readOwnAnswer(fields)
  return readOwnAnswer({...fields, body: undefined, data: map(JSON.parse(form)).data})
}

/** The code for a wallet session that has ended, because the user has opened the wallet on another phone. */
export const sessionClosed = 'closed'

type Question = Omit<WalletGatewayOptions, 'sessionPin'> & {
  /**
   * The PIN that the user has typed for this payment, so that requests for its state don't ask for another one. A new PIN
   * replaces it, because the wallet would count each request with the old one as a wrong attempt.
   */
  pin?: string
  /** Codes besides "200" whose response has a result. */
  accepts?: (code: string) => boolean
  /**
   * Set for the order of a payment, whose state is requested afterwards. After a server error the order may still be
   * carried out, whatever the response says. Only the codes in `refusals` mean that it was refused.
   */
  follows?: {refusals?: string[]}
}

/** Reads the result from the response. `said` has the response's code and its message for the user. */
type Reading<Data> = (result: unknown, said: {code: string; message: string}) => Data

/**
 * Calls one operation of the wallet with the user's PIN, and asks for the PIN when it was not typed within the last ten
 * minutes. Never throws and shows nothing. A response that can't be read counts as lost.
 */
export async function askGateway<Data>(
  operation: string,
  data: Record<string, unknown>,
  read: Reading<Data>,
  {accepts = () => false, pin, follows, ...options}: Question = {},
): Promise<Answer<Data>> {
  const isSamePerson = rememberPerson()
  const sessionPin = (await getSavedPinOrRequest(pin)).pin
  if (!sessionPin) return {...notMade, isCancelled: true}
  const {walletSessionToken: token} = WalletSessionCredentials
  const result = await walletGatewayRequest(data, operation, {sessionPin, showLoading: false, ...options})
  if (result.isSignedOut || !isSamePerson()) return {...notMade, isSignedOut: true}
  const {httpStatus: status = result.statusCode, jsonResponse, hasError} = result
  const lost = {kind: 'lost', status} as const
  try {
    const isDoorShut = hasError && (status >= 400 || !['', '200'].includes(codeIn(jsonResponse)))
    const answer = readAnswer(isDoorShut ? jsonResponse : jsonResponse.data)
    if (!hasError) return judge(answer, read, accepts, follows, jsonResponse.error)
    if (isUnauthorized(status)) return follows ? lost : {...notMade, code: String(status)}
    // Only a response of the wallet itself says something about the PIN and the session, not one of a gateway.
    const ownCode = isDoorShut ? '' : answer.statusCode
    if (ownCode === '403') {
      // Each request with an outdated PIN uses up one of the user's attempts, so that the next call has to ask for the
      // new PIN.
      await deletePinSavedLocally()
      return {...notMade, message: answer.userMessage, code: '403', hasNotBegun: true}
    }
    if (ownCode !== '404') {
      const {userMessage: message, statusCode: code} = answer
      if (isDoorShut && !message && isClientError(status >= 400 ? status : Number(code))) {
        return turnedAway(status, undefined, jsonResponse)
      }
      const mayBeCarriedOut = code.startsWith('5') || (follows && !isDoorShut)
      return message && !mayBeCarriedOut ? {kind: 'refused', message, code, details: {}} : {...lost, message}
    }
    // A newer session that this phone has not taken over yet may have replaced this one.
    return (await takeOverPendingSession(token))
      ? askGateway(operation, data, read, {accepts, follows, ...options})
      : {...notMade, code: sessionClosed, hasNotBegun: true}
  } catch (error) {
    // The error names keys of the response, and never their values.
    log.error(`[${operation}] unreadable answer: `, error)
    return lost
  }
}

/** After "408" the server may have carried out the operation. */
const isClientError = (status: number) => status >= 400 && status < 500 && status !== 408

function judge<Data>(
  {statusCode, userMessage, body, data}: ReturnType<typeof readAnswer>,
  read: Reading<Data>,
  accepts: (code: string) => boolean,
  follows: Question['follows'],
  error: unknown,
): Answer<Data> {
  // The code of the operation takes precedence over that of the gateway.
  const code = statusCode === '200' ? body.statusCode || statusCode : statusCode
  const message = body.userMessage || userMessage
  if (code === '200' || accepts(code)) return {kind: 'answer', data: read(body.data ?? data, {code, message})}
  // Only a refusal with a message counts: a server may also fail after it has carried out the operation.
  const refusals = follows ? follows.refusals : ['500', '']
  const isExplained = !!message && !!refusals?.includes(code)
  // If the code begins with 2, an order may have been accepted.
  if (!isExplained && (follows ? /^([25]|$)/ : /^(5|$)/).test(code)) return {kind: 'lost', status: 200, message}
  const detail = body.technicalMessage || body.errorMessage || readOuterError(error).ErrorMessage
  return {kind: 'refused', message, code, details: {detail}}
}

export type WalletHomeFailure =
  /** The user has not given the PIN. */
  | 'cancelled'
  /** The wallet no longer knows the session of this phone. */
  | 'closed'
  | 'unanswered'
  /** A response without a home that can be shown. */
  | 'refused'

export async function fetchWalletHome(): Promise<WalletHomeInfo | WalletHomeFailure> {
  const answer = await askGateway('gateway_usuarios_consultar', {}, data => readWalletHome(data))
  if (answer.kind === 'answer') return answer.data
  if (answer.kind === 'lost' && answer.status === 200) return 'refused'
  // These failures say nothing about the wallet's session. The user may only have to sign in to the app again.
  if (answer.kind === 'lost' || answer.isSignedOut || answer.code === '401') return 'unanswered'
  if (answer.isCancelled) return 'cancelled'
  return answer.code === sessionClosed ? 'closed' : 'refused'
}
