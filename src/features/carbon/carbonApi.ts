import {makeChange} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath, done} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {inRecord} from '@/session/userRecord'

/** Joins (1) or leaves (0) the programme, and updates the record at once: the next purchase depends on it. */
export async function setCarbonCompensation(state: 0 | 1) {
  const answer = await makeChange(
    () => askPath(paths.carbonState, {compensaHuellaCarbono: state}, done),
    inRecord(({usuario}) => usuario.compensaHuellaCarbono === state),
  )
  if (answer.kind === 'answer') userDataState.setCarbonCompensation(state)
  return answer
}
