import {HttpError, refused} from './answers'
import type {Answer, Call, Handler} from './feature'

/** The connection breaks before the app has its answer. */
export class LostAnswer extends Error {}

const refusal = 'No pudimos procesar tu solicitud'

/** Runs an operation, or what a fault that waits for one of its names makes of it. */
export async function carryOut<C extends Call>(names: string[], handler: Handler<C>, call: C): Promise<Answer> {
  const fault = call.world.faults.take(names)
  switch (fault?.kind) {
    case undefined:
      return handler(call)
    case 'lose':
      await handler(call)
      throw new LostAnswer()
    case 'offline':
      throw new LostAnswer()
    case 'timeout':
      throw new HttpError(408)
    case 'status':
      throw new HttpError(fault.status)
    case 'refuse':
      return fault.answer ?? {...refused(refusal), statusCode: '500', userMessage: refusal}
  }
}
