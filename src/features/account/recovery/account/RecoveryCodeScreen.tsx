/*
 * Asks for the code sent by e-mail during a recovery. There is no confirm button: the field calls
 * `submitRecoveryEmailCode` itself once the code is complete. The validity line follows the shared
 * countdown, and the back action ends the session instead of returning to the previous screen.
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
import {abandonAccountRecovery, accountRecovery} from './AccountRecoveryController'
import {submitRecoveryEmailCode} from './checkEmailCode'
import {logRecoveryClick} from './recoveryEvents'
import {startAccountRecovery} from './startAccountRecovery'

export const RecoveryCodeScreen = observer(function RecoveryCodeScreen() {
  // When it is empty, the space before it is dropped too, and the text reads "a tu correo,
  // cópialo".
  const email = accountRecovery().selectedEmail
  const field = useRef<TextInput>(null)
  // Asking for another code runs the same `startAccountRecovery` that the earlier screens use,
  // here wrapped in `thenFocus` with the code field.
  const resend = () => {
    void thenFocus(field, startAccountRecovery)
    logRecoveryClick('reenviarCodigoCorreo')
  }
  return (
    <Screen title="Valida tu correo" onBack={abandonAccountRecovery}>
      <Text style={bodyTextStyle16(kitGreyText)}>
        Enviamos un código a tu correo{email && ' '}
        <Emphasis>{email}</Emphasis>, cópialo e ingrésalo aquí.
      </Text>
      {scaledDimension(1)}
      <OtpPinField
        ref={field}
        label="Código de 6 caracteres"
        capitals={false}
        height={46}
        onComplete={submitRecoveryEmailCode}
      />
      {scaledDimension(1)}
      <CodeValidityLine />
      {scaledDimension(1)}
      <OtherWay question="¿No llegó el código?" link="Reenviar código" onPress={resend} />
    </Screen>
  )
})
