import {openPhoneSignIn} from '../features/account'
import {showConfirm} from '../design/dialogs'
import {isOpen} from '../design/navigation'
import {credentials} from '../network/credentials'
import {afterSignIn, openStartScreen, signOutLocally} from '../session/home'
import {identifyDevice, registerDevice} from '../session/registerDevice'

const pauseBeforeStartingOver = 3000
/** A phone that is just waking up may need a moment to find its network. */
const patience = 2000
const pauseBetweenTries = 400

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

let running: Promise<void> | undefined

/** Finds out who stands before the app and opens the right first screen. */
export function launch(): Promise<void> {
  return (running ??= findFirstScreen().finally(() => (running = undefined)))
}

async function findFirstScreen(): Promise<void> {
  await identifyDevice()
  let complainAt = Date.now() + patience
  for (;;) {
    // Without a session only sign-in can follow: it need not wait for the network.
    if (!credentials.accessToken && !isOpen('/ingreso')) openPhoneSignIn()
    const registration = await registerDevice()
    if (registration === 'signIn') {
      if (!isOpen('/ingreso')) openPhoneSignIn()
      return
    }
    if (registration === 'start') {
      await afterSignIn.run()
      return openStartScreen()
    }
    if (registration === 'startOver') {
      await pause(pauseBeforeStartingOver)
      return signOutLocally()
    }
    if (Date.now() < complainAt) {
      await pause(pauseBetweenTries)
      continue
    }
    await showConfirm({message: 'Error inesperado, compruebe su conexión a internet', primaryLabel: 'Aceptar'})
    complainAt = Date.now() + patience
  }
}
