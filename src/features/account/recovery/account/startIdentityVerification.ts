import {fetchPages} from '../../../../design/fetchPages'
import {log} from '../../../../platform/log'
import {showIdentityNotVerified} from '../../../pin'
import {renewToken} from '../../accountCall'
import {requestVerificationSession} from './recoveryApi'
import {logIdentityCheckStart} from './recoveryEvents'
import {showRecoveryMessage} from './recoveryMessage'
import {openVerificationWaitScreen, pollVerificationStatus} from './verificationPolling'

/** Lets the outside check take its pictures, and waits for the verdict that the server gets of them. */
export async function startIdentityVerification() {
  // A session serves one check: none is opened for a check that could not begin.
  const sdk = await fetchPages(() => import('../../identity/identitySdk'))
  if (!sdk) return
  const {data, error} = await requestVerificationSession()
  if (error) {
    const {statusCode, title, message} = error
    if (statusCode) return log.debug(`[startIdentityVerification] failed with ${statusCode}`)
    return showRecoveryMessage({title, message})
  }
  await renewToken(data.accessToken)
  if (data.kind === 'verification') logIdentityCheckStart()
  if (!(await sdk.callIdentitySdk(data.kind, data.sdkToken))) {
    await showIdentityNotVerified()
    return
  }
  pollVerificationStatus()
  openVerificationWaitScreen()
}
