/*
 * Tells the user that the typed address already has an account, and asks for proof of access to
 * it. The screen only reads the account that `begin` stored in the recovery controller; it selects
 * no address itself before it starts the recovery.
 */
import {observer} from 'mobx-react-lite'
import {Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {openMailStep} from '../../registration/openRegistration'
import {logRegistrationClick} from '../../registration/registrationEvents'
import {accountRecovery} from './AccountRecoveryController'
import {Emphasis} from '../Emphasis'
import {startAccountRecovery} from './startAccountRecovery'

export const LinkedEmailScreen = observer(function LinkedEmailScreen() {
  // `ownerName` may be empty. With "Ana" the sentence ends in "registrado a nombre de Ana.", and
  // without a name it ends right after "registrado.".
  const {linkedEmail, ownerName} = accountRecovery().linkedAccount
  // Does not wait for the recovery to start, so the click is logged even if the request takes
  // long.
  const validate = () => {
    AmplitudService.logEvent('ingresarCorreoVinculado')
    void startAccountRecovery()
    logRegistrationClick('boton_clic', 'appReg_boton_continuar_correoVinculado')
  }
  return (
    <Screen
      title="Correo vinculado"
      onBack={openMailStep}
      bottom={<OrvelButton label="Validar correo" wide onPressed={validate} />}
    >
      <Text style={bodyTextStyle16(kitGreyText)}>
        El correo <Emphasis>{linkedEmail}</Emphasis> se encuentra registrado
        {ownerName ? (
          <>
            {' '}
            a nombre de <Emphasis>{`${ownerName}.`}</Emphasis>
          </>
        ) : (
          '.'
        )}{' '}
        Para seguir el proceso necesitamos validar que tienes acceso al correo.
      </Text>
    </Screen>
  )
})
