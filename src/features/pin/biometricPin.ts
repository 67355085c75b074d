import {showAlert} from '@/design/dialogs'
import * as biometrics from '@/platform/phone/biometrics'
import {log} from '@/platform/log'
import {getBiometricPreference} from '@/session/keys/biometricPreference'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {getBiometricPin} from './savedPin'

/** Returns the stored PIN after the user has confirmed by fingerprint or face. */
export async function retrieveBiometricPin(): Promise<string | undefined> {
  if (!(await isWalletSessionStored())) return complain('Sesión', 'No posees una sesión activa')
  if (!(await getBiometricPreference())) return complain('Sesión', 'Biometría del dispositivo no activada')
  return (await confirmIdentity()) ? getBiometricPin() : undefined
}

type OfferEvents = {shown?(): void; answered(isAccepted: boolean): void}

/** Offers to use the new PIN by fingerprint or face. Returns whether the user has accepted and confirmed it. */
export async function offerBiometricLogin(events?: OfferEvents): Promise<boolean> {
  events?.shown?.()
  const choice = await showAlert({
    kind: 'prompt',
    title: '¿Deseas ingresar con seguridad biométrica?',
    message: 'Habilita el reconocimiento facial y huellas almacenadas en tu dispositivo',
    primaryLabel: 'Aceptar',
    secondaryLabel: 'No por ahora',
  })
  const isAccepted = choice === 'primary'
  events?.answered(isAccepted)
  return isAccepted && confirmIdentity({allowsCode: true})
}

/** Returns `false` also when the phone's own dialog fails: the PIN can still be typed. */
async function confirmIdentity(options?: {allowsCode?: boolean}): Promise<boolean> {
  try {
    return (await canUseBiometrics()) && (await biometrics.confirm('Autentíquese para desbloquear datos', options))
  } catch (error) {
    log.debug('[confirmIdentity] error=> ', error)
    return false
  }
}

/** Returns whether fingerprint or face can be used on this phone, and tells the user when not. */
export async function canUseBiometrics(): Promise<boolean> {
  if (await biometrics.isAvailable()) return true
  await complain('Biometría', 'Dispositivo no soporta biometría o el usuario no lo ha configurado.')
  return false
}

async function complain(title: string, message: string): Promise<undefined> {
  await showAlert({kind: 'error', title, message, primaryLabel: 'Aceptar'})
}
