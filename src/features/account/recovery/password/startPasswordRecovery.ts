import {AmplitudService} from '@/platform/analytics'
import {passwordSignIn} from '../../signIn/PasswordSignInController'
import {logSignInClick} from '../../signIn/signInEvents'
import {passwordRecovery} from './PasswordRecoveryController'

/** Runs for "Recuperar contraseña" on the password page of the sign-in. */
export function startPasswordRecovery() {
  const {mail, ownerName} = passwordSignIn()
  AmplitudService.logEvent('recuperarContraseña')
  logSignInClick('appLog_boton_recuperarContrasena')
  return passwordRecovery().startPasswordRecovery(mail, ownerName)
}
