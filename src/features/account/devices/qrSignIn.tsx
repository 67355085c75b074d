import {showConfirm} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {ask} from '@/design/questions'
import {tellInvalidCode} from '@/features/scanner'
import {tellFailure, tellUnmade, type Unmade} from '@/network/change'
import {AccountLinkedScreen} from './AccountLinkedScreen'
import {readQrSession} from './devicesApi'
import {failureText, linkedDevices} from './LinkedDevicesState'
import {readLoginCode} from './loginCode'

const successMs = 1000

/** Signs in the device whose QR code was opened as a link. Returns whether that was done. */
export async function handleQrLoginLink({qr}: {qr?: string} = {}): Promise<boolean> {
  if (!qr) return false
  const fetched = await fetchOnPage(() => readQrSession(qr))
  if (!fetched) return false
  const {answer: waiting} = fetched
  if (waiting.kind !== 'answer') return complain(waiting)
  const browser = waiting.data
  if (!(await approves(browser))) return false
  const answer = await linkedDevices().link(qr)
  if (answer.kind !== 'answer') return complain(answer, browser)
  const success = ask(() => <AccountLinkedScreen browserName={browser} />, 'page')
  setTimeout(success.close, successMs)
  return true
}

/** Signs in the device whose QR code has this text. */
export async function handleLoginCode(code: string): Promise<void> {
  const link = readLoginCode(code)
  await (link.qr ? handleQrLoginLink(link) : tellInvalidCode())
}

/** Asks the user to approve the sign-in. The code may come from a stranger, so the question names the browser. */
async function approves(browser: string) {
  const choice = await showConfirm({
    title: '¿Iniciar sesión en otro dispositivo?',
    message: `Vas a entrar con tu cuenta Orvel en ${browser || 'otro navegador'}. Aprueba solo si el código está en una pantalla tuya.`,
    primaryLabel: 'Aprobar',
    secondaryLabel: 'Cancelar',
  })
  return choice === 'primary'
}

/** Shows why the sign-in failed. `browser` is the browser's name, if the user has approved the sign-in. */
function complain(answer: Unmade, browser?: string): false {
  if (browser === undefined) void tellFailure(answer, {message: failureText})
  else
    void tellUnmade(answer, {
      message: 'No se inició la sesión. Actualiza la página y escanea el código otra vez.',
      whether: `se inició la sesión en ${browser || 'el otro navegador'}`,
      next: 'Revísalo en “Administrador de dispositivos”.',
    })
  return false
}
