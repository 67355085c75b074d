import {observer} from 'mobx-react-lite'
import {Text} from 'react-native'
import {OtherWays} from '../../OtherWays'
import {kitGreyText} from '../../../../design/palette'
import {Screen} from '../../../../design/Screen'
import {bodyTextStyle16, scaledDimension} from '../../../../design/text'
import {AmplitudService} from '../../../../platform/analytics'
import {OtpPinField} from '../../OtpPinField'
import {Emphasis} from '../Emphasis'
import {passwordRecovery} from './PasswordRecoveryController'

export const PasswordRecoveryMailScreen = observer(function PasswordRecoveryMailScreen() {
  const recovery = passwordRecovery()
  const recoverWithRut = () => {
    void AmplitudService.logEvent('recuperarConRut')
    recovery.openRutScreen()
  }
  return (
    <Screen title="Recuperar contraseña" hasBack={false} onBack={() => {}}>
      <Text style={bodyTextStyle16(kitGreyText)}>
        Enviamos una contraseña provisoria al correo <Emphasis>{recovery.mail}</Emphasis>
        {'\nBúscalo e ingrésalo acá.'}
      </Text>
      {scaledDimension(1)}
      <OtpPinField label="Contraseña provisoria" onComplete={code => recovery.openNewPasswordScreen(code, 'mail')} />
      {scaledDimension(1)}
      <OtherWays
        question="¿Problemas con tu correo?"
        links={[
          ['Reenviar Contraseña', recovery.sendTemporaryPassword],
          ['Recuperar con tu rut', recoverWithRut],
        ]}
      />
    </Screen>
  )
})
