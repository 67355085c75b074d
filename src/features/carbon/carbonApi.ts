import {makeChange} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {inRecord} from '@/session/userRecord'
import {record, whole} from '@/values/records'

const readState = record({compensaHuellaCarbono: whole})

/**
 * Joins (1) or leaves (0) the programme, and updates the record at once: the next purchase depends on it. Only a response
 * with the new state is a success.
 */
export async function setCarbonCompensation(state: 0 | 1) {
  const answer = await makeChange(
    () => askPath(paths.carbonState, {compensaHuellaCarbono: state}, data => readState(data).compensaHuellaCarbono),
    inRecord(({usuario}) => usuario.compensaHuellaCarbono === state && state),
  )
  if (answer.kind === 'answer') userDataState.setCarbonCompensation(state)
  return answer
}
