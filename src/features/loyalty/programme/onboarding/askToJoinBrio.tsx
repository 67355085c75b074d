import {ask} from '@/design/questions'
import {BrioOnboarding} from './BrioOnboarding'

/** Presents Brio to somebody in another programme; true once they have joined. */
export const askToJoinBrio = (): Promise<boolean | undefined> =>
  ask<boolean>(answer => <BrioOnboarding onClose={() => answer()} onJoined={() => answer(true)} />, 'page').answered
