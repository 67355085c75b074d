import {fetchPages} from '@/design/fetchPages'
import {showIdentityNotVerified} from '@/features/pin'
import {refusalTitle, renewToken, saysNo, tellRefusal} from '../../accountStep'
import {requestVerificationSession} from './recoveryApi'
import {logIdentityCheckStart} from './recoveryEvents'
import {showRecoveryMessage} from './recoveryMessage'
import {openVerificationWaitScreen, pollVerificationStatus} from './verificationPolling'

/** Lets the outside check take its pictures, and waits for the verdict that the server gets of them. */
export async function startIdentityVerification() {
  // A session serves one check: none is opened for a check that could not begin.
  const sdk = await fetchPages(() => import('../../identity/identitySdk'))
  if (!sdk) return
  const answer = await requestVerificationSession()
  if (answer.kind !== 'answer') {
    return saysNo(answer) ? showRecoveryMessage({title: refusalTitle, message: answer.message}) : tellRefusal(answer)
  }
  const {accessToken, kind, sdkToken} = answer.data
  await renewToken(accessToken)
  if (kind === 'verification') logIdentityCheckStart()
  if (!(await sdk.callIdentitySdk(kind, sdkToken))) {
    await showIdentityNotVerified()
    return
  }
  pollVerificationStatus()
  openVerificationWaitScreen()
}
