import {runInAction} from 'mobx'
import {showMessage} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {saveBiometricsPreference} from '@/session/keys/biometricPreference'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {walletConfiguration} from './walletConfiguration'
import {canUseBiometrics, requestPinAuthorization} from '@/features/pin'

/** Enables or disables fingerprint and face in place of the PIN. */
export async function changeBiometrics(isOn: boolean): Promise<void> {
  if (!(await isWalletSessionStored())) return openRoute('/orvelpay/inactiva')
  if (isOn) {
    if (!(await canUseBiometrics())) return
    const {pinStatus} = await requestPinAuthorization()
    if (pinStatus === 'invalid') return openRoute('/orvelpay/inactiva')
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
  const state = walletConfiguration()
  runInAction(() => (state.biometrics = isOn))
  await saveBiometricsPreference(isOn)
}
