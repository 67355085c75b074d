import {CodeCountdown, startCodeCountdown} from '@/design/notices/CodeCountdown'
import {replaceRoute} from '@/design/navigation'
import {showWaiting} from '@/design/waiting'
import {callSupport} from '@/network/support'
import {appRemoteSettings, untilSettingsArrive} from '@/session/remoteSettings'
import {refusalTitle, renewToken, saysNo, tellRefusal, tellUnsent} from '../../accountStep'
import {accountRecovery, type LinkedAccount} from './AccountRecoveryController'
import {requestRecoveryStart} from './recoveryApi'
import {logRecoveryView, recoveryErrorEvents} from './recoveryEvents'
import {showRecoveryMessage} from './recoveryMessage'

/** Runs when the typed e-mail already has an account. */
export function openLinkedEmail(linkedEmail: string, ownerName: string) {
  accountRecovery().begin({linkedEmail, ownerName, newEmail: ''}, {keepLinkedEmail: true})
  replaceRoute('/recuperar-cuenta/correo-vinculado')
}

/** Runs when the typed RUT has an account with another e-mail. */
export function openEmailChoice(account: LinkedAccount) {
  accountRecovery().begin(account, {keepLinkedEmail: false})
  replaceRoute('/recuperar-cuenta/elegir-correo')
}

/** Runs when the phone number belongs to another user's account. */
export function recoverAccount(account: LinkedAccount) {
  accountRecovery().begin(account, {keepLinkedEmail: true})
  return startAccountRecovery()
}

/** Sends a code to the chosen e-mail address. Called again when the user asks for another code. */
export async function startAccountRecovery() {
  if (!appRemoteSettings.accountRecovery && !(await waitForSettings())) return tellRefusal({kind: 'lost'})
  if (!appRemoteSettings.accountRecovery) {
    return showRecoveryMessage({
      title: refusalTitle,
      message: 'Lo sentimos, para recuperar tu cuenta debes llamar a nuestros ejecutivos.',
      ...callingSupport(),
    })
  }
  const recovery = accountRecovery()
  const countOn = CodeCountdown.stop()
  const answer = await requestRecoveryStart(recovery.keepLinkedEmail ? '' : recovery.selectedEmail)
  if (answer.kind === 'answer') {
    await renewToken(answer.data.accessToken)
    return openRecoveryCodeScreen()
  }
  countOn()
  if (!saysNo(answer)) return tellUnsent(answer)
  const {code, message} = answer
  if (code === '2') {
    recovery.refuse(message)
    return replaceRoute('/recuperar-cuenta/rechazada')
  }
  if (code === '4') return showRecoveryMessage({title: refusalTitle, message})
  const events = recoveryErrorEvents('bloqueo')
  events.shown()
  return showRecoveryMessage({title: refusalTitle, message, ...callingSupport(events.pressed)})
}

/** Waits for the remote settings: until they arrive, the recovery counts as disabled. */
function waitForSettings() {
  const stopWaiting = showWaiting()
  return untilSettingsArrive().finally(stopWaiting)
}

const callingSupport = (onCall?: () => void) => ({
  primaryLabel: 'Llamar ahora',
  showClose: true,
  onPrimary() {
    void callSupport()
    onCall?.()
  },
})

function openRecoveryCodeScreen() {
  logRecoveryView('code')
  replaceRoute('/recuperar-cuenta/codigo')
  startCodeCountdown()
}
