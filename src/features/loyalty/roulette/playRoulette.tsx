import {ask} from '@/design/questions'
import {RoulettePage} from './RoulettePage'
import type {Roulette} from './rouletteApi'

/** Returns `true` once the user has seen the result. */
export const playRoulette = (roulette: Roulette, label: string): Promise<boolean | undefined> =>
  ask<boolean>(answer => <RoulettePage roulette={roulette} finishLabel={label} onEnd={answer} />, 'page').answered
