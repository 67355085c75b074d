import {showAlert} from '@/design/dialogs'
import * as biometrics from '@/platform/phone/biometrics'
import {log} from '@/platform/log'
import {getBiometricPreference} from '@/session/keys/biometricPreference'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {getBiometricPin} from './savedPin'

/** The PIN that the person's finger or face releases. */
export async function retrieveBiometricPin(): Promise<string | undefined> {
  if (!(await isWalletSessionStored())) return complain('Sesión', 'No posees una sesión activa')
  if (!(await getBiometricPreference())) return complain('Sesión', 'Biometría del dispositivo no activada')
  return (await confirmIdentity()) ? getBiometricPin() : undefined
}

type OfferEvents = {shown?(): void; answered(isAccepted: boolean): void}

/** Whether the person wants to use the new PIN by finger or face, and has shown that they can. */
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

/** Whatever the phone's own question ends with, the PIN can still be typed. */
async function confirmIdentity(options?: {allowsCode?: boolean}): Promise<boolean> {
  try {
    return (await canUseBiometrics()) && (await biometrics.confirm('Autentíquese para desbloquear datos', options))
  } catch (error) {
    log.debug('[confirmIdentity] error=> ', error)
    return false
  }
}

/** Whether the phone knows its owner's finger or face; if not, they are told. */
export async function canUseBiometrics(): Promise<boolean> {
  if (await biometrics.isAvailable()) return true
  await complain('Biometría', 'Dispositivo no soporta biometría o el usuario no lo ha configurado.')
  return false
}

async function complain(title: string, message: string): Promise<undefined> {
  await showAlert({kind: 'error', title, message, primaryLabel: 'Aceptar'})
}
