import {log} from '@/platform/log'
import {map, or, real, text} from '@/values/records'
import {signedJsonPost, type ApiRequest} from './apiClient'
import {AppConfig} from './endpoints'
import {isUnauthorized, type Json} from './http'

/** What came of an operation. */
export type Answer<Data> =
  | {kind: 'answer'; data: Data}
  | Refused
  /** Nobody can tell what has happened: it may have been carried out. `status` is that of the HTTP answer, 0 after a time-out. */
  | {kind: 'lost'; status?: number}

/** It was certainly not carried out. */
export type Refused = {
  kind: 'refused'
  /** What the back end says to the person; empty where it says nothing. */
  message: string
  /** Of the operation, the channel or the HTTP answer: the innermost that there is. */
  code: string
  /** All that came with the code, for an operation that explains itself in words of its own. */
  details: Json
  /** The session has ended, and the app begins anew: there is nobody to tell. */
  isSignedOut?: boolean
  /** The person did not go on with it themselves. */
  isCancelled?: boolean
}

type Call = {
  /** Keeps the person from acting while it runs. */
  showLoader?: boolean
  /** Seconds for the whole exchange. */
  timeout?: number
}

type OperationCall = Call & {
  headers?: Record<string, string>
  /** Codes beside "200" with which an operation has been carried out. */
  accepts?: (code: string) => boolean
}

/**
 * One operation of a channel of the people API. It never fails and shows nothing: `read` takes the result out of the
 * answer, and whatever cannot be read counts as lost.
 */
export const askOperation = <Data>(
  channel: string,
  operation: string,
  body: Json,
  read: (result: unknown, answer: Json) => Data,
  {accepts = () => false, ...call}: OperationCall = {},
): Promise<Answer<Data>> =>
  send(channel, {tipoTransaccion: operation, body}, call, ({data}) => {
    const answer = map(data, 'data')
    // Two channels write it otherwise.
    const code = String(answer.status_code ?? answer.statusCode)
    if (code !== '200' && !accepts(code)) return refused(code, answer)
    return {kind: 'answer', data: read(answer.data, answer)}
  })

type PathCall = Call & Partial<Pick<ApiRequest, 'baseUrl' | 'method' | 'mayLackCode' | 'sign' | 'handlesSignOut'>>

/** The same for an address that does one thing only: its answer holds the result, and no code of its own. */
export const askPath = <Data>(
  path: string,
  body: Json,
  read: (result: unknown) => Data,
  call: PathCall = {},
): Promise<Answer<Data>> => askWhole(path, body, ({data}) => read(data), call)

/** The same for an answer that tells more than its "data". */
export const askWhole = <Data>(
  path: string,
  body: Json,
  read: (answer: Json) => Data,
  call: PathCall = {},
): Promise<Answer<Data>> => send(path, body, call, answer => ({kind: 'answer', data: read(answer)}))

/** What a step of a flow answers. */
export type Step = {
  /** "codigoRespuesta": which way the flow goes on. */
  code: number
  data: Json
  /** What the back end says to the person; often empty. */
  userMessage: string
}

/** The same for a step of a flow: `read` tells by its code what came of it, `refuse` where it goes no further. */
export const askStep = <Data>(
  path: string,
  body: Json,
  read: (step: Step) => Data | Refused,
  call: PathCall = {},
): Promise<Answer<Data>> =>
  send(path, body, call, ({data, userMessage}) => {
    const content: Json = or(map, {})(data)
    const result = read({
      // Only who goes by it needs it.
      get code() {
        return real(content.codigoRespuesta, 'codigoRespuesta')
      },
      data: content,
      userMessage: or(text, '')(userMessage),
    })
    return isRefused(result) ? result : {kind: 'answer', data: result}
  })

export const refuse = ({code, data}: Step, message = ''): Refused => ({
  kind: 'refused',
  message,
  code: String(code),
  details: data,
})

const isRefused = (result: unknown): result is Refused => (result as Partial<Refused> | undefined)?.kind === 'refused'

async function send<Data>(
  path: string,
  body: Json,
  call: Partial<ApiRequest>,
  read: (answer: Json) => Answer<Data>,
): Promise<Answer<Data>> {
  const request = {baseUrl: AppConfig.endpoints.peopleBase, ...call}
  const {hasError, statusCode, jsonResponse} = await signedJsonPost(request, path, body)
  if (isUnauthorized(statusCode)) {
    return {kind: 'refused', message: '', code: String(statusCode), details: jsonResponse, isSignedOut: true}
  }
  // Turned away at the door. A server that failed may have done so after the deed.
  if (statusCode >= 400 && statusCode < 500) return refused(String(statusCode), jsonResponse)
  if (hasError || statusCode < 200 || statusCode >= 300) return {kind: 'lost', status: statusCode}
  try {
    const {statusCode: code} = jsonResponse
    const isAccepted = code === '200' || (call.mayLackCode && (code === undefined || code === null))
    return isAccepted ? read(jsonResponse) : refused(String(code), jsonResponse)
  } catch (error) {
    const {tipoTransaccion: name = path} = body
    log.error(`[${String(name)}] an error occurred fetching data: `, error)
    return {kind: 'lost'}
  }
}

/** For operations that tell nothing but that they were carried out. */
export const done = () => true as const

function refused(code: string, details: Json): Answer<never> {
  // Each back end behind the channels has its own place for its words.
  const sources = [details.error, details, details.data].map(source => (source ?? {}) as Json)
  const words = sources.flatMap(({user_message, userMessage}) => [user_message, userMessage])
  const message = words.find(word => typeof word === 'string' && word) as string | undefined
  // Who has nothing to say but that they failed, or nothing at all, may have done so after the deed, too.
  if (!message && /^(5|undefined|null)/.test(code)) return {kind: 'lost'}
  return {kind: 'refused', message: message ?? '', code, details}
}

/** For the reports: why there is no result. */
export const codeOf = (answer: Exclude<Answer<unknown>, {kind: 'answer'}>): string =>
  answer.kind === 'refused' ? answer.code : String(answer.status ?? 500)

/** Why it was refused, where the back end says so. */
export const reasonOf = (answer: Answer<unknown>): string => (answer.kind === 'refused' ? answer.message : '')

/** The result, or nothing: for whoever shows the same after a refusal as without a line. */
export const resultOf = <Data>(answer: Answer<Data>): Data | undefined =>
  answer.kind === 'answer' ? answer.data : undefined
