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
    // Analytics expects the name of the waiting page's button.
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
    // The number now belongs to the user, who need not prove that again after a step back to the RUT.
    runInAction(() => (registration().entryMode = 0))
    return openPersonalDataEntry(true)
  }
  runInAction(() => (signInOrigin.fromRecovery = true))
  await abandonAccountRecovery()
}
