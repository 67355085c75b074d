/*
 * Sends the two deletion requests and turns their responses into answers.
 */
import {makeChange} from '@/network/change'
import {AppConfig, paths} from '@/network/endpoints'
import {askStep, refuse, type Step} from '@/network/operation'
import {takeStep, textOf} from '../accountStep'

/**
 * Code 4 means success for both requests. Any other code becomes a refusal with the back end's
 * description, or with an empty text if it has none.
 */
const read = (step: Step) => (step.code === 4 ? true : refuse(step, textOf(step.data.descripcionRespuesta)))

export type CodeChannel = 'sms' | 'llamada'

/**
 * The base URL replaces the default one of `takeStep`.
 */
export const requestDeletionOtp = (tipoMensaje: CodeChannel) =>
  takeStep(paths.deleteUser, {tipoMensaje}, read, AppConfig.endpoints.peopleBase)

type Deletion = {otp: string; motivoEliminacion: string; comentarioEliminacion: string}

/**
 * `mayBeDone`: an earlier request had no response. A deleted account has no session, so that a 401 then proves the
 * deletion.
 */
export const deleteAccount = (deletion: Deletion, mayBeDone: boolean) =>
  makeChange(async () => {
    const answer = await askStep(paths.confirmDeleteUser, deletion, read, {handlesSignOut: mayBeDone})
    if (mayBeDone && answer.kind === 'refused' && answer.isSignedOut) return {kind: 'answer', data: true}
    // `makeChange` may run this function again. The flag outlives the attempt, so a 401 after a
    // lost first attempt counts as deleted.
    mayBeDone ||= answer.kind === 'lost'
    return answer
  }, 'again')
