import {ask} from '@/design/questions'
import {BrioOnboarding} from './BrioOnboarding'

/** Opens the presentation of Brio. Returns `true` once the user has joined. */
export const askToJoinBrio = (): Promise<boolean | undefined> =>
  ask<boolean>(answer => <BrioOnboarding onClose={() => answer()} onJoined={() => answer(true)} />, 'page').answered
