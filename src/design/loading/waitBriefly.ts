import {pause} from '@/values/pause'
import {showWaiting} from '../waiting'

/** Keeps the person from acting until an answer is there, for a second at most: then they go on without it. */
export const waitBriefly = <Answer>(answer: Promise<Answer>): Promise<Answer | void> =>
  Promise.race([answer, pause(1000)]).finally(showWaiting())
