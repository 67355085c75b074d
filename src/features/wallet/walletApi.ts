import {notMade} from '@/network/change'
import {rememberPerson} from '@/network/credentials'
import {codeIn, isUnauthorized, type Json} from '@/network/http'
import {turnedAway, type Answer} from '@/network/operation'
import {walletGatewayRequest, type WalletGatewayOptions} from '@/network/wallet'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {log} from '@/platform/log'
import {deletePinSavedLocally} from '@/session/keys/sessionKeys'
import {takeOverPendingSession} from '@/session/keys/walletSession'
import {map, or, orUnreadable, record, text} from '@/values/records'
import {getSavedPinOrRequest} from '@/features/pin'
import {readWalletHome, type WalletHomeInfo} from './walletData'

const body = record({
  statusCode: or(text, ''),
  userMessage: or(text, ''),
  technicalMessage: or(text, ''),
  errorMessage: or(text, ''),
  data: value => value,
})
/** Some refusals say more beside the answer. */
const outerError = record({ErrorMessage: or(text, '')})
const readOuterError = or(outerError, outerError({}))

/** What the wallet says, opened or in the place of an opened answer. */
const ownAnswer = record({
  statusCode: or(text, ''),
  userMessage: or(text, ''),
  body: or(body, body({})),
  /** In its place, with some operations. */
  data: value => value,
})
const readOwnAnswer = or(ownAnswer, ownAnswer({}))

/** What forms answer is JSON inside a text, which only those that tell something need to have. */
const readFormAnswer = record({status_code: text, body: or(text, '{}')})

const readFields = or(map, {} as Json)

function readAnswer(answer: unknown) {
  const fields = readFields(answer)
  // What changes a bank account may say all of it one level deeper.
  if (!('statusCode' in fields) && 'statusCode' in orUnreadable(map, {})(fields.data)) return readOwnAnswer(fields.data)
  if (!('status_code' in fields)) return readOwnAnswer(fields)
  const {status_code: statusCode, body: text} = readFormAnswer(fields)
  return readOwnAnswer({statusCode, data: map(JSON.parse(text)).data})
}

/** The code for a wallet session that has ended, because the user has opened the wallet on another phone. */
export const sessionClosed = 'closed'

type Question = Omit<WalletGatewayOptions, 'sessionPin'> & {
  /** Of an operation that is followed to its end: nobody is asked for another one on the way. */
  pin?: string
  /** Codes beside "200" with which an operation has been carried out, or told something. */
  accepts?: (code: string) => boolean
  /**
   * Of an order that is followed to its end. Who has failed may carry it out all the same, whatever they say; only these
   * codes of failures are a refusal of its own.
   */
  follows?: {refusals?: string[]}
}

/** The result, as `read` takes it out of the answer, and what the wallet says beside it. */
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
  const sessionPin = pin ?? (await getSavedPinOrRequest()).pin
  if (!sessionPin) return {...notMade, isCancelled: true}
  const {walletSessionToken: token} = WalletSessionCredentials
  const result = await walletGatewayRequest(data, operation, {sessionPin, showLoading: false, ...options})
  if (!isSamePerson()) return {...notMade, isSignedOut: true}
  const {httpStatus: status = result.statusCode, jsonResponse, hasError} = result
  const lost = {kind: 'lost', status} as const
  try {
    const isDoorShut = hasError && (status >= 400 || !['', '200'].includes(codeIn(jsonResponse)))
    const answer = readAnswer(isDoorShut ? jsonResponse : jsonResponse.data)
    if (!hasError) return judge(answer, read, accepts, follows, jsonResponse.error)
    if (isUnauthorized(status)) return {...notMade, code: String(status)}
    // Only the wallet itself judges the PIN and its session: a gateway's status or code says nothing about them.
    const ownCode = isDoorShut ? '' : answer.statusCode
    if (ownCode === '403') {
      // A PIN that no longer counts costs a try each time: the next call has to ask for the new one.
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
    // A newer session, of which this phone has not heard yet, may have taken its place.
    return (await takeOverPendingSession(token))
      ? askGateway(operation, data, read, {accepts, follows, ...options})
      : {...notMade, code: sessionClosed, hasNotBegun: true}
  } catch (error) {
    // The reason names keys, never what stands in them.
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
  // What the operation says of itself holds over what the wallet says of the call.
  const code = statusCode === '200' ? body.statusCode || statusCode : statusCode
  const message = body.userMessage || userMessage
  if (code === '200' || accepts(code)) return {kind: 'answer', data: read(body.data ?? data, {code, message})}
  // Who has nothing to say but that they failed may have done so after the deed.
  const refusals = follows ? follows.refusals : ['500', '']
  const isExplained = !!message && !!refusals?.includes(code)
  // An order that is told of in any good way is no refused one.
  if (!isExplained && (follows ? /^([25]|$)/ : /^(5|$)/).test(code)) return {kind: 'lost', status: 200, message}
  const detail = body.technicalMessage || body.errorMessage || readOuterError(error).ErrorMessage
  return {kind: 'refused', message, code, details: {detail}}
}

export type WalletHomeFailure =
  /** The PIN was not given. */
  | 'cancelled'
  /** The wallet no longer knows the session of this phone. */
  | 'closed'
  | 'unanswered'
  /** An answer that shows nothing. */
  | 'refused'

export async function fetchWalletHome(): Promise<WalletHomeInfo | WalletHomeFailure> {
  const answer = await askGateway('gateway_usuarios_consultar', {}, data => readWalletHome(data))
  if (answer.kind === 'answer') return answer.data
  if (answer.kind === 'lost' && answer.status === 200) return 'refused'
  // Who has to sign in to the app anew keeps their wallet's session.
  if (answer.kind === 'lost' || answer.isSignedOut || answer.code === '401') return 'unanswered'
  if (answer.isCancelled) return 'cancelled'
  return answer.code === sessionClosed ? 'closed' : 'refused'
}
