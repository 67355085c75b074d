import {pause} from '@/values/pause'
import {showWaiting} from '../waiting'

/** Blocks the screen until the response arrives, for a second at most. Returns `undefined` after that. */
export const waitBriefly = <Answer>(answer: Promise<Answer>): Promise<Answer | void> =>
  Promise.race([answer, pause(1000)]).finally(showWaiting())
