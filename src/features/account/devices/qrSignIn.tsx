import {showAlert, showConfirm} from '../../../design/dialogs'
import {ask} from '../../../design/questions'
import {AccountLinkedScreen} from './AccountLinkedScreen'
import {confirmQrSession, readQrSession, type SignInApiError} from './devicesApi'

const successMs = 1000

/** Signs another device in, whose code has been scanned or opened as a link; true when the person has done so. */
export async function handleQrLoginLink({qr}: {qr?: string} = {}): Promise<boolean> {
  if (!qr) return false
  const {value: browser, error} = await readQrSession(qr)
  if (error) return complain(error)
  if (!(await approves(browser))) return false
  const confirmation = await confirmQrSession(qr)
  if (confirmation.error) return complain(confirmation.error)
  const success = ask(() => <AccountLinkedScreen browserName={browser} />, 'page')
  setTimeout(success.close, successMs)
  return true
}

/** Somebody else may have sent the code: the person has to know what it opens. */
async function approves(browser: string) {
  const choice = await showConfirm({
    title: '¿Iniciar sesión en otro dispositivo?',
    message: `Vas a entrar con tu cuenta Orvel en ${browser || 'otro navegador'}. Aprueba solo si el código está en una pantalla tuya.`,
    primaryLabel: 'Aprobar',
    secondaryLabel: 'Cancelar',
  })
  return choice === 'primary'
}

function complain({message, isSignedOut}: SignInApiError): false {
  if (!isSignedOut) {
    void showAlert({kind: 'error', title: 'Tuvimos un problema', message, primaryLabel: 'Entendido'})
  }
  return false
}
