import type {Json} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askWhole, type Answer} from '@/network/operation'
import type {Reader} from '@/values/records'

/** Calls an operation of the courier. `read` takes the result out of the response's "data". */
export const askCourier = <Result>(
  tipoTransaccion: string,
  body: Json,
  read: Reader<Result>,
): Promise<Answer<Result>> => askWholeCourier(tipoTransaccion, body, ({data}) => read(data, 'data'))

/** Like `askCourier`, for operations whose result also lies outside "data". */
export function askWholeCourier<Result>(
  tipoTransaccion: string,
  body: Json,
  read: (answer: Json) => Result,
): Promise<Answer<Result>> {
  const {peopleBase, channel} = moduleEndpoints().courier
  return askWhole(channel, {tipoTransaccion, body}, read, {baseUrl: peopleBase})
}

/** Shown when there was no response. */
export const noAnswer = 'Revisa tu conexión e inténtalo nuevamente.'
