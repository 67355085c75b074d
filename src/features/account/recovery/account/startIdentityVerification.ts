import {fetchPages} from '@/design/fetchPages'
import {showIdentityNotVerified} from '@/features/pin'
import {refusalTitle, renewToken, saysNo, tellRefusal} from '../../accountStep'
import {requestVerificationSession} from './recoveryApi'
import {logIdentityCheckStart} from './recoveryEvents'
import {showRecoveryMessage} from './recoveryMessage'
import {openVerificationWaitScreen, pollVerificationStatus} from './verificationPolling'

/** Runs the identity check on the phone, and then polls the back end for its verdict. */
export async function startIdentityVerification() {
  // Loads the code of the check first, because each session of the back end is valid for one check only.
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
