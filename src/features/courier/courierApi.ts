import {signedJsonPost, type ApiResponse} from '../../network/apiClient'
import type {Json} from '../../network/http'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import {log} from '../../platform/log'
import {failed, type ApiError, type ApiOutcome} from '../../values/outcome'
import type {Reader} from '../../values/records'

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
): Promise<ApiOutcome<Result>> {
  return readAnswer(await sendCourierPost(tipoTransaccion, body, options), read)
}

/** Nobody has said what came of it. */
export const isUnanswered = ({statusCode}: ApiError) => /^(0|-1|5\d\d)$/.test(statusCode)

export function readAnswer<Result>(response: ApiResponse, read: Reader<Result>): ApiOutcome<Result> {
  const {userMessage, statusCode, data} = response.jsonResponse
  if (response.hasError || statusCode !== '200') {
    const message = typeof userMessage === 'string' ? userMessage : ''
    return failed({
      userMessage: message,
      userMessageSub: response.userErrorMessage === message ? '' : response.userErrorMessage,
      statusCode: typeof statusCode === 'string' ? statusCode : String(response.statusCode),
    })
  }
  try {
    return {data: read(data, 'data')}
  } catch (exception) {
    log.error('[courierApi] error ', exception)
    return failed({exception})
  }
}
