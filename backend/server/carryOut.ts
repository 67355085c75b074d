import {HttpError, refused} from './answers'
import type {Answer, Call, Handler} from './feature'

/** The connection breaks before the app has its answer. */
export class LostAnswer extends Error {}

const refusal = 'No pudimos procesar tu solicitud'

/** Nobody waits for its answer any more. */
async function handOn<C extends Call>(handler: Handler<C>, call: C) {
  try {
    await handler(call)
  } catch (error) {
    // What it was refused with nobody hears either.
    if (!(error instanceof HttpError)) console.error('A late call failed:', error)
  }
}

/** Runs an operation, or what a fault that waits for one of its names makes of it. */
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
      // A gateway has kept it, and hands it on after all.
      call.world.clock.after(fault.seconds, () => void handOn(handler, call))
      throw new LostAnswer()
    case 'cut':
    case 'swallow':
      // Only the call that breaks the line gets through it.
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
