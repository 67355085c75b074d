/*
 * Lets the user type the temporary password that was mailed to them and hands the complete entry,
 * with the proof 'mail', to the step that asks for a new password. The controller supplies the
 * address in the text and carries out each action; the screen itself keeps just a ref to the
 * input. The back handler is empty, so the ways onward are the code, a resend or the RUT.
 */
import {observer} from 'mobx-react-lite'
import {useRef} from 'react'
import {Text, type TextInput} from 'react-native'
import {OtherWay} from '../../OtherWay'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {OtpPinField} from '../../OtpPinField'
import {TextLink} from '../../TextLink'
import {thenFocus} from '../../thenFocus'
import {Emphasis} from '../Emphasis'
import {passwordRecovery} from './PasswordRecoveryController'

export const PasswordRecoveryMailScreen = observer(function PasswordRecoveryMailScreen() {
  const recovery = passwordRecovery()
  const field = useRef<TextInput>(null)
  // The event is logged before the RUT screen opens, so it marks the choice itself.
  const recoverWithRut = () => {
    AmplitudService.logEvent('recuperarConRut')
    recovery.openRutScreen()
  }
  return (
    <Screen title="Recuperar contraseña" hasBack={false} onBack={() => {}}>
      <Text style={bodyTextStyle16(kitGreyText)}>
        Enviamos una contraseña provisoria al correo <Emphasis>{recovery.mail}</Emphasis>
        {'\nBúscalo e ingrésalo acá.'}
      </Text>
      {scaledDimension(1)}
      <OtpPinField
        ref={field}
        label="Contraseña provisoria"
        onComplete={code => recovery.openNewPasswordScreen(code, 'mail')}
      />
      {scaledDimension(1)}
      <TextLink text="Reenviar Contraseña" onPress={() => thenFocus(field, recovery.sendTemporaryPassword)} />
      {scaledDimension(1)}
      <OtherWay question="¿Problemas con tu correo?" link="Recuperar con tu rut" onPress={recoverWithRut} />
    </Screen>
  )
})
