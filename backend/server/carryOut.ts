import {HttpError, refused} from './answers'
import type {Answer, Call, Handler} from './feature'

/** Thrown to close the connection without a response. */
export class LostAnswer extends Error {}

const refusal = 'No pudimos procesar tu solicitud'

/** Carries out a request whose connection is already closed. */
async function handOn<C extends Call>(handler: Handler<C>, call: C) {
  try {
    await handler(call)
  } catch (error) {
    // Refusals are expected. Any other error is logged, because no client receives it.
    if (!(error instanceof HttpError)) console.error('A late call failed:', error)
  }
}

/** Runs an operation, or the next fault for one of its names. */
export async function carryOut<C extends Call>(names: string[], handler: Handler<C>, call: C): Promise<Answer> {
  const {faults, changes} = call.world
  const fault = faults.take(names)
  const watch = () => changes.watch(names[0], call.world, () => handler(call))
  switch (fault?.kind) {
    case undefined:
      return (await watch())[0]
    case 'hide': {
      const [answer, isChange] = await watch()
      if (isChange) throw new LostAnswer()
      faults.add(fault)
      return answer
    }
    case 'lose':
      await watch()
      throw new LostAnswer()
    case 'late':
      // As if a gateway had delayed the request.
      call.world.clock.after(fault.seconds, () => void handOn(handler, call))
      throw new LostAnswer()
    case 'cut':
    case 'swallow':
      // Only the first request is carried out. The fault then applies to all requests, as operation "*".
      if (fault.operation !== '*') await watch()
      faults.add({...fault, operation: '*', times: Infinity})
      if (fault.kind === 'swallow') await faults.mended()
      throw new LostAnswer()
    case 'offline':
      throw new LostAnswer()
    case 'timeout':
      throw new HttpError(408)
    case 'status':
      throw new HttpError(fault.status)
    case 'refuse':
      return fault.answer ?? {...refused(refusal), statusCode: '400', userMessage: refusal}
  }
}
