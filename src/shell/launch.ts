import {openPhoneSignIn} from '../features/account'
import {showConfirm} from '../design/dialogs'
import {isOpen} from '../design/navigation'
import {credentials} from '../network/credentials'
import {log} from '../platform/log'
import {afterSignIn, openStartScreen, signOutLocally} from '../session/home'
import {identifyDevice, registerDevice} from '../session/registerDevice'

const pauseBeforeStartingOver = 3000
/** A phone that is just waking up may need a moment to find its network. */
const patience = 2000
const pauseBetweenTries = 400

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

let starts = 0
let running: Promise<unknown> = Promise.resolve()

/**
 * Finds out who stands before the app and opens the right first screen. Where a session ends in the middle of a start,
 * another one begins: it waits for the first, which stops at its next step.
 */
export function launch(): Promise<void> {
  const start = ++starts
  const run = running.then(() => findFirstScreen(() => start === starts))
  running = run.catch(error => log.error('[launch] error: ', error))
  return run
}

async function findFirstScreen(isLatest: () => boolean): Promise<void> {
  await identifyDevice()
  let complainAt = Date.now() + patience
  while (isLatest()) {
    // Without a session only sign-in can follow: it need not wait for the network.
    if (!credentials.accessToken && !isOpen('/ingreso')) openPhoneSignIn()
    const registration = await registerDevice()
    if (!isLatest()) return
    if (registration === 'signIn') {
      if (!isOpen('/ingreso')) openPhoneSignIn()
      return
    }
    if (registration === 'start') {
      await afterSignIn.run()
      return void openStartScreen()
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
