import {runInAction} from 'mobx'
import {replaceRoute} from '@/design/navigation'
import {registration} from './RegistrationController'
import {logRegistrationView} from './registrationEvents'

/**
 * Opens the registration from the sign-in. `entryMode` is 0 for a number without an account, and 1 after "Cambiar de
 * cuenta".
 */
export function openRegistrationFromSignIn(entryMode: 0 | 1 = 0) {
  runInAction(() => (registration().entryMode = entryMode))
  openMailStep()
}

export function openMailStep() {
  logRegistrationView('mail')
  replaceRoute('/registro/correo')
}

export function openRutStep() {
  logRegistrationView('rut')
  replaceRoute('/registro/rut')
}

export function openPersonalDataEntry(fromRecovery = false) {
  runInAction(() => (registration().personalDataPending = true))
  logRegistrationView(fromRecovery ? 'personalDataAfterRecovery' : 'personalData')
  replaceRoute('/registro/datos-personales')
}

export function openPasswordStep() {
  // The password fields start empty, so the passwords of an earlier visit must not be sent.
  registration().forgetPasswords()
  logRegistrationView('password')
  replaceRoute('/registro/contrasena')
}
