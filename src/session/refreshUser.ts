import {AppConfig, paths} from '../network/endpoints'
import {isUnauthorized} from '../network/http'
import {poll} from '../network/poll'
import {sendAsyncRequest} from '../network/signedPost'
import {log} from '../platform/log'
import {userDataState} from './appState'
import {rememberPerson} from './perUser'
import {readUserData} from './userData'

const pauseBetweenTries = 5000

/** Brings the user's record up to date while the person goes on. On a bad line it is asked for until it comes. */
export function fetchAsyncHomeInfoFromAPI(): void {
  const isSamePerson = rememberPerson()
  const ask = () =>
    new Promise<'again' | 'done'>(resolve =>
      sendAsyncRequest(
        paths.validateDevice,
        {},
        AppConfig.endpoints.peopleBase,
        ({statusCode}) => {
          log.debug('[fetchAsyncHomeInfoFromAPI] no new record')
          // A refusal stays one.
          resolve(isSamePerson() && statusCode !== 200 && !isUnauthorized(statusCode) ? 'again' : 'done')
        },
        ({jsonResponse}) => {
          resolve('done')
          if (isSamePerson()) userDataState.setCurrentUserData(readUserData(jsonResponse.data))
        },
      ),
    )
  poll(ask, {every: pauseBetweenTries})
}
