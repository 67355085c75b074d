import {runInAction} from 'mobx'
import {replaceRoute} from '@/design/navigation'
import {registration} from './RegistrationController'
import {logRegistrationView} from './registrationEvents'

/** From sign-in to a new account: 0 for a number that nobody has, 1 for "this is not my account". */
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
  // Its fields begin empty, so nothing may be left to send from an earlier visit.
  registration().forgetPasswords()
  logRegistrationView('password')
  replaceRoute('/registro/contrasena')
}
