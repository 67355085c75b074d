import {AppConfig, paths} from '../network/endpoints'
import {sendAsyncRequest} from '../network/signedPost'
import {log} from '../platform/log'
import {userDataState} from './appState'
import {rememberPerson} from './perUser'
import {readUserData} from './userData'

/** Brings the user's record up to date while the person goes on; a failure leaves it as it is. */
export function fetchAsyncHomeInfoFromAPI(): void {
  const isSamePerson = rememberPerson()
  sendAsyncRequest(
    paths.validateDevice,
    {},
    AppConfig.endpoints.peopleBase,
    () => log.debug('[fetchAsyncHomeInfoFromAPI] no new record'),
    ({jsonResponse}) => isSamePerson() && userDataState.setCurrentUserData(readUserData(jsonResponse.data)),
  )
}
