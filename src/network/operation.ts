import {log} from '@/platform/log'
import {map, orUnreadable, textOrNone} from '@/values/records'
import {signedJsonPost, type ApiRequest} from './apiClient'
import {AppConfig} from './endpoints'
import {codeIn, isUnauthorized, messageOf, readCode, type Json} from './http'

/** The result of an operation. */
export type Answer<Data> = {kind: 'answer'; data: Data} | Refused | Lost

/** There was no usable response, so the operation may have been carried out. */
export type Lost = {
  kind: 'lost'
  /** HTTP status; 0 after a time-out, -1 without a connection. */
  status?: number
  /** What the back end says to the user; mostly nothing. */
  message?: string
}

/** The back end has refused the operation. `makeChange` returns this only if it was certainly not carried out. */
export type Refused = {
  kind: 'refused'
  /** What the back end says to the user; often empty. */
  message: string
  /**
   * The code of the operation or, if it has none, that of its channel or the HTTP status. Empty when a gateway has
   * rejected the request, and when the back end's state shows that the change was not made.
   */
  code: string
  /** HTTP status with which a gateway has rejected the request. */
  status?: number
  /** The whole response, for operations that explain a refusal in keys of their own. */
  details: Json
  /** The refusal comes from the step of the flow itself, not from a gateway or channel before it. */
  isOfStep?: boolean
  /** The wallet has not accepted the PIN or its session: the operation was not started. */
  hasNotBegun?: boolean
  /** The session has ended and the app starts again, so no message is shown. */
  isSignedOut?: boolean
  /** The user has cancelled it. */
  isCancelled?: boolean
}

type Call = {
  /** Shows the waiting overlay, which keeps the user from acting. */
  showLoader?: boolean
  /** Seconds for the whole request. */
  timeout?: number
}

/** The meaning of an operation's codes, where "200" is not the only success. */
type Codes = {
  /** Codes beside "200" that say that the operation was carried out. */
  accepts?: (code: string) => boolean
  /** Codes that are a refusal here, though with other operations they only report a failure. */
  refuses?: (code: string) => boolean
}

/** For operations that refuse only with "4…" and "5…". A response without a code does not count as a success. */
export const unlessRefused = (code: string) => /^[^45]/.test(code)

/** Like `unlessRefused`, for operations whose successful responses may lack a code. */
export const isAcceptedOrNoCode = (code: string) => !code || unlessRefused(code)

const never = () => false

type OperationCall = Call & Codes & Pick<ApiRequest, 'headers' | 'statusMeans' | 'mayLackCode'>

/**
 * Calls one operation of a channel of the people API. Never throws and shows nothing: `read` takes the result out of
 * the response, and a response that can't be read counts as lost.
 */
export const askOperation = <Data>(
  channel: string,
  operation: string,
  body: Json,
  read: (result: unknown, answer: Json) => Data,
  {accepts = never, refuses = never, ...call}: OperationCall = {},
): Promise<Answer<Data>> =>
  send(channel, {tipoTransaccion: operation, body}, {...call, isDone: isDone(read)}, whole => {
    if (whole.data === undefined && !codeIn(whole)) return {kind: 'answer', data: read(undefined, {})}
    const answer = map(whole.data ?? {}, 'data')
    const code = codeIn(answer)
    if (code === '200' || accepts(code)) return {kind: 'answer', data: read(answer.data, answer)}
    const message = wordsIn(answer)
    // Most channels refuse with "500", too, and give a reason.
    const hasFailed = message ? /^5(?!00$)/ : /^(5|$)/
    const isRefusal = refuses(code) || !hasFailed.test(code)
    return isRefusal ? {kind: 'refused', message: message ?? '', code, details: answer} : {kind: 'lost', message}
  })

type PathCall = Call &
  Pick<Codes, 'accepts'> &
  Partial<Pick<ApiRequest, 'baseUrl' | 'method' | 'mayLackCode' | 'sign' | 'handlesSignOut' | 'statusMeans'>>

/** Like `askOperation`, for an address with a single operation: the result is in `data`, without a code of its own. */
export const askPath = <Data>(
  path: string,
  body: Json,
  read: (result: unknown) => Data,
  call: PathCall = {},
): Promise<Answer<Data>> =>
  send(path, body, {...call, isDone: isDone(read)}, ({data}) => ({kind: 'answer', data: read(data)}))

/** Like `askPath`, for results outside of `data`. */
export const askWhole = <Data>(
  path: string,
  body: Json,
  read: (answer: Json) => Data,
  call: PathCall = {},
): Promise<Answer<Data>> => send(path, body, call, answer => ({kind: 'answer', data: read(answer)}))

/** The response to a step of a flow. */
export type Step = {
  /** `codigoRespuesta`, which decides how the flow goes on. */
  code: number
  data: Json
  /** `data` as it arrived: `undefined` in a response without it. */
  sent: unknown
  /** The back end's message for the user; often empty. */
  userMessage: string
}

/**
 * Like `askPath`, for a step of a flow: `read` returns the result for its code, or `refuse(step)` where the flow ends.
 */
export const askStep = <Data>(
  path: string,
  body: Json,
  read: (step: Step) => Data | Refused,
  call: PathCall = {},
): Promise<Answer<Data>> =>
  send(path, body, call, answer => {
    const data: Json = orUnreadable(map, {})(answer.data)
    const userMessage = textOrNone(answer.userMessage)
    const step = {
      // Throws if there is no code, but only for callers that read it. A message without a code counts as a refusal.
      get code() {
        return readCode(data.codigoRespuesta ?? (userMessage && 0), 'codigoRespuesta')
      },
      data,
      sent: answer.data,
      userMessage,
    }
    const result = read(step)
    return isRefused(result) ? result : {kind: 'answer', data: result}
  })

export const refuse = ({data}: Step, message = ''): Refused => ({
  kind: 'refused',
  message,
  code: textOrNone(data.codigoRespuesta),
  details: data,
  isOfStep: true,
})

const isRefused = (result: unknown): result is Refused => (result as Partial<Refused> | undefined)?.kind === 'refused'

type Sent = Partial<ApiRequest> & Pick<Codes, 'accepts'> & {/** The caller needs no result. */ isDone?: boolean}

async function send<Data>(
  path: string,
  body: Json,
  {accepts = never, isDone = false, ...call}: Sent,
  read: (answer: Json) => Answer<Data>,
): Promise<Answer<Data>> {
  const request = {baseUrl: AppConfig.endpoints.peopleBase, ...call}
  const {statusCode: status, jsonResponse} = await signedJsonPost(request, path, body)
  if (isUnauthorized(status)) {
    return {kind: 'refused', message: '', code: String(status), details: jsonResponse, isSignedOut: true}
  }
  if (status < 200) return {kind: 'lost', status}
  const message = wordsIn(jsonResponse)
  const code = codeIn(jsonResponse)
  // A gateway may change the HTTP status of a successful response.
  const isTurnedAway = status === 400 || (status < 500 && status > 400 && code !== '200')
  if (isTurnedAway) return turnedAway(status, message, jsonResponse)
  // A server error does not tell whether the operation was carried out, whatever its message says.
  const lost: Lost = {kind: 'lost', status, message}
  if (status >= 500) return lost
  try {
    // HTTP 201 and 204 are successes by themselves.
    const isAccepted = code ? code === '200' || accepts(code) : call.mayLackCode || (isDone && status > 200)
    if (isAccepted) return read(jsonResponse)
    return /^(5|$)/.test(code) ? lost : {kind: 'refused', message: message ?? '', code, details: jsonResponse}
  } catch (error) {
    const {tipoTransaccion: name = path} = body
    log.error(`[${String(name)}] an error occurred fetching data: `, error)
    return {kind: 'lost'}
  }
}

/** A response with a reason comes from the operation. Without one, a busy gateway has not even read the request. */
export const turnedAway = (status: number, message: string | undefined, details: Json): Refused =>
  message
    ? {kind: 'refused', message, code: codeIn(details) || String(status), details}
    : {kind: 'refused', message: 'Ups! Tuvimos un problema, por favor vuelve a intentarlo', code: '', status, details}

/** Returns the message for the user, wherever the back ends behind the channels put it. */
const wordsIn = ({error, data, ...answer}: Json): string | undefined =>
  [error, answer, data].map(source => messageOf((source ?? {}) as Json)).find(Boolean)

/** `read` for operations without a result. */
export const done = () => true as const

const isDone = (read: unknown) => read === done

/** Returns the code of the failure for reports. */
export const codeOf = (answer: Exclude<Answer<unknown>, {kind: 'answer'}>): string =>
  answer.kind === 'refused' ? answer.code || String(answer.status ?? '') : String(answer.status ?? 500)

/** Returns the back end's reason for a failure, or `''`. */
export const reasonOf = (answer: Answer<unknown>): string => (answer.kind === 'answer' ? '' : (answer.message ?? ''))

/** Returns the result, or `undefined` where the caller does not tell a refusal from a lost response. */
export const resultOf = <Data>(answer: Answer<Data>): Data | undefined =>
  answer.kind === 'answer' ? answer.data : undefined
