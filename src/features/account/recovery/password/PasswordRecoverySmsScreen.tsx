/*
 * Takes the code sent by SMS and hands it to the step that asks for a new password. The number is
 * shown masked, a fixed prefix and four asterisks before the digits that the controller holds:
 * 1234 reads as +569****1234. Going back opens the RUT screen again.
 */
import {observer} from 'mobx-react-lite'
import {useRef} from 'react'
import {Text, type TextInput} from 'react-native'
import {OtherWay} from '../../OtherWay'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension} from '@/design/text'
import {OtpPinField} from '../../OtpPinField'
import {thenFocus} from '../../thenFocus'
import {CodeValidityLine} from '../CodeValidityLine'
import {Emphasis} from '../Emphasis'
import {passwordRecovery} from './PasswordRecoveryController'

/**
 * The code is passed on with the proof 'rut', not 'sms': Proof has just two values, and the SMS
 * belongs to the way by RUT.
 */
export const PasswordRecoverySmsScreen = observer(function PasswordRecoverySmsScreen() {
  const recovery = passwordRecovery()
  const field = useRef<TextInput>(null)
  return (
    <Screen title="Confirmar código" onBack={recovery.openRutScreen}>
      <Text style={bodyTextStyle16(kitGreyText)}>
        Ingresa el código de 6 dígitos que enviamos vía SMS al número{' '}
        <Emphasis>{`+569****${recovery.phoneDigits}`}</Emphasis>
      </Text>
      {scaledDimension(1)}
      <OtpPinField
        ref={field}
        label="Código de 6 dígitos"
        onComplete={code => recovery.openNewPasswordScreen(code, 'rut')}
      />
      {scaledDimension(1)}
      <CodeValidityLine />
      {scaledDimension(1)}
      <OtherWay
        question="¿No llego el código ?"
        link="Reenviar código"
        onPress={() => thenFocus(field, recovery.resendSms)}
      />
    </Screen>
  )
})
