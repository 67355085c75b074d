import {signedJsonPost, type ApiResponse} from '../../network/apiClient'
import type {Json} from '../../network/http'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import {log} from '../../platform/log'
import type {Reader} from '../../values/records'

/** Why there is no result, in the two texts that the courier's pages show of it. */
export type CourierFailure = {
  userMessage: string
  userMessageSub: string
  /** The answer's own code, or else the HTTP status. */
  statusCode: string
}

export type CourierResult<Result> = {data: Result; error?: undefined} | {error: CourierFailure; data?: undefined}

type Options = {
  /** Keeps the person from acting while it runs. */
  showLoader?: boolean
}

/** An operation with its whole answer, for those that tell more than their "data". */
export function sendCourierPost(tipoTransaccion: string, body: Json, {showLoader = true}: Options = {}) {
  const {peopleBase, channel} = moduleEndpoints().courier
  return signedJsonPost({baseUrl: peopleBase, showLoader}, channel, {tipoTransaccion, body})
}

/** An operation of the courier; `read` takes what is needed from the answer's "data". */
export async function askCourier<Result>(
  tipoTransaccion: string,
  body: Json,
  read: Reader<Result>,
  options?: Options,
): Promise<CourierResult<Result>> {
  return readAnswer(await sendCourierPost(tipoTransaccion, body, options), read)
}

/** Nobody has said what came of it. */
export const isUnanswered = ({statusCode}: CourierFailure) => /^(0|-1|5\d\d)$/.test(statusCode)

export function readAnswer<Result>(response: ApiResponse, read: Reader<Result>): CourierResult<Result> {
  const {userMessage, statusCode, data} = response.jsonResponse
  if (response.hasError || statusCode !== '200') {
    const message = typeof userMessage === 'string' ? userMessage : ''
    return {
      error: {
        userMessage: message,
        userMessageSub: response.userErrorMessage === message ? '' : response.userErrorMessage,
        statusCode: typeof statusCode === 'string' ? statusCode : String(response.statusCode),
      },
    }
  }
  try {
    return {data: read(data, 'data')}
  } catch (error) {
    log.error('[courierApi] error ', error)
    return {error: {userMessage: '', userMessageSub: '', statusCode: '500'}}
  }
}
