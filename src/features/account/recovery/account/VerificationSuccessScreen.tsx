import {runInAction} from 'mobx'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {openPersonalDataEntry} from '../../registration/openRegistration'
import {registration} from '../../registration/RegistrationController'
import {signInOrigin} from '../../signIn/signInOrigin'
import {abandonAccountRecovery, accountRecovery} from './AccountRecoveryController'
import {logRecoveryClick} from './recoveryEvents'

export function VerificationSuccessScreen() {
  const goOn = () => {
    // Analytics expects the name of a button on the waiting page here, too.
    logRecoveryClick('salir_validacionJumio')
    return continueAfterVerification()
  }
  return (
    <PicturePage
      stays
      picture="icon_available_tab.svg"
      title="¡Felicitaciones! Acabamos de validar tu identidad"
      text="Ahora puedes continuar para ingresar a tu cuenta App Orvel 😎 "
      bottom={<OrvelButton label="Continuar" wide onPressed={goOn} />}
    />
  )
}

/** The owner signs in to the recovered account. A new user goes on registering. */
async function continueAfterVerification() {
  if (accountRecovery().verificationResult === 2) {
    // The check has proved the user's identity. If they go back to the RUT, 0 avoids a second recovery.
    runInAction(() => (registration().entryMode = 0))
    return openPersonalDataEntry(true)
  }
  runInAction(() => (signInOrigin.fromRecovery = true))
  await abandonAccountRecovery()
}
