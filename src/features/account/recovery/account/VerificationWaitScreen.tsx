/*
 * Tells the user that the identity check is still running and offers only to leave, which ends the
 * session.
 */
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {abandonAccountRecovery} from './AccountRecoveryController'
import {logRecoveryClick} from './recoveryEvents'

export function VerificationWaitScreen() {
  // Logged under the same name that the success screen uses for its own button.
  const leave = () => {
    logRecoveryClick('salir_validacionJumio')
    return abandonAccountRecovery()
  }
  return (
    <PicturePage
      stays
      picture="img_wait_recover_account.svg"
      title="Estamos validando tu identidad"
      text="Este proceso podría tardar más de lo esperado. Te notificaremos vía SMS cuando esté listo"
      bottom={<OrvelButton label="Salir" wide onPressed={leave} />}
    />
  )
}
