import {ask} from '@/design/questions'
import {RoulettePage} from './RoulettePage'
import type {Roulette} from './rouletteApi'

/** True once the person has seen what they have won. */
export const playRoulette = (roulette: Roulette, label: string): Promise<boolean | undefined> =>
  ask<boolean>(answer => <RoulettePage roulette={roulette} finishLabel={label} onEnd={answer} />, 'page').answered
