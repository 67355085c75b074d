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
    // Reported under the name of the waiting page's button.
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

/** An owner signs in to the account that is theirs again; a new person goes on registering. */
async function continueAfterVerification() {
  if (accountRecovery().verificationResult === 2) {
    // The number is theirs now: who steps back to the RUT need not prove it again.
    runInAction(() => (registration().entryMode = 0))
    return openPersonalDataEntry(true)
  }
  runInAction(() => (signInOrigin.fromRecovery = true))
  await abandonAccountRecovery()
}
