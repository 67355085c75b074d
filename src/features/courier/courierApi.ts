import type {Json} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askWhole, type Answer} from '@/network/operation'
import type {Reader} from '@/values/records'

type Options = {
  /** Keeps the person from acting while it runs. */
  showLoader?: boolean
}

/** An operation of the courier; `read` takes what is needed from the answer's "data". */
export const askCourier = <Result>(
  tipoTransaccion: string,
  body: Json,
  read: Reader<Result>,
  options?: Options,
): Promise<Answer<Result>> => askWholeCourier(tipoTransaccion, body, ({data}) => read(data, 'data'), options)

/** The same for those that tell more than their "data". */
export function askWholeCourier<Result>(
  tipoTransaccion: string,
  body: Json,
  read: (answer: Json) => Result,
  options?: Options,
): Promise<Answer<Result>> {
  const {peopleBase, channel} = moduleEndpoints().courier
  return askWhole(channel, {tipoTransaccion, body}, read, {baseUrl: peopleBase, ...options})
}

/** Said where nobody has answered. */
export const noAnswer = 'Revisa tu conexión e inténtalo nuevamente.'
