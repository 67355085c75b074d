/*
 * Draws the step in which the user enters the code from the SMS, or asks for another one by SMS or
 * by a call. A complete code goes straight to the controller, without a button to confirm it.
 * Going back calls askForPhone, which clears the number and the attempts and opens a new page.
 */
import {observer} from 'mobx-react-lite'
import {useRef} from 'react'
import {Text, type TextInput} from 'react-native'
import {OtherWay} from '../OtherWay'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16, scaledDimension} from '@/design/text'
import {attemptsLeft} from '@/values/words'
import {OtpPinField} from '../OtpPinField'
import {TextLink} from '../TextLink'
import {thenFocus} from '../thenFocus'
import {phoneSignIn} from './PhoneSignInController'
import {logFieldTap} from './signInEvents'

export const SignInCodeScreen = observer(function SignInCodeScreen() {
  const signIn = phoneSignIn()
  // Shared by the field and both links, so that thenFocus can reach the field when another code is
  // requested.
  const field = useRef<TextInput>(null)
  const check = (code: string) => {
    logFieldTap('appLog_sms')
    return signIn.checkSignInCode(code)
  }
  // The attempts appear only below 10, the number the controller starts with, so both must change
  // together: 10 gives an empty text, 4 gives the words for four. The element stays in place while
  // empty, because screen readers announce changes in a status region that already exists.
  return (
    <Screen title="Valida tu número" onBack={signIn.askForPhone}>
      <Text style={bodyTextStyle16(kitGreyText)}>
        Ingresa el código de 6 dígitos que enviamos vía SMS a tu número de teléfono.
      </Text>
      {scaledDimension(1)}
      <OtpPinField ref={field} label="Código de 6 dígitos" numeric onComplete={check} />
      {scaledDimension(0.5)}
      <Text role="status" style={bodyTextStyle14(kitGreyText)}>
        {signIn.remainingAttempts < 10 ? attemptsLeft(signIn.remainingAttempts) : ''}
      </Text>
      {scaledDimension(0.5)}
      <TextLink text="Reenviar el código " onPress={() => thenFocus(field, signIn.resendSignInCodeAction)} />
      {scaledDimension(1)}
      <OtherWay
        question="¿No llego el código?"
        link="Recibir llamada"
        onPress={() => thenFocus(field, signIn.callForSignInCode)}
      />
    </Screen>
  )
})
