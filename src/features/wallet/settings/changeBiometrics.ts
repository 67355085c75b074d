/*
 * Saves a new biometric preference after the user has confirmed it: with the PIN to turn it on,
 * with a dialog to turn it off. The other ways out leave the stored value as it was. Without a
 * stored wallet session, the wallet is opened instead.
 */
import {showMessage} from '@/design/dialogs'
import {saveBiometricsPreference} from '@/session/keys/biometricPreference'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {canUseBiometrics, requestPinAuthorization} from '@/features/pin'
import {openWallet} from '../openWallet'

/** Enables or disables fingerprint and face in place of the PIN. */
export async function changeBiometrics(isOn: boolean): Promise<void> {
  if (!(await isWalletSessionStored())) return openWallet()
  if (isOn) {
    // Checked before the PIN is requested, so that nobody enters it in vain.
    if (!(await canUseBiometrics())) return
    const {pinStatus} = await requestPinAuthorization()
    // An `invalid` status leads to the wallet, while a cancelled request just ends here.
    if (pinStatus === 'invalid') return openWallet()
    if (pinStatus !== 'valid') return
  } else {
    const choice = await showMessage({
      title: '¿Quieres desactivar el ingreso con huella?',
      message: 'Si la desactivas, solo podrás ingresar con tu PIN.',
      primaryLabel: 'Continuar',
      secondaryLabel: 'Cancelar',
    })
    if (choice !== 'primary') return
  }
  await saveBiometricsPreference(isOn)
}
