/*
 * Draws the step in which the user types the six-digit code sent to an e-mail address. The page
 * holds no state apart from a ref: the address and the button flags come from the validation
 * object of the profile form. The code entry, the resend link and the confirm button all work on
 * that same object, so they act on one shared attempt. "Confirmar" gets its handler only while
 * `canConfirm` holds, and null otherwise.
 */
import {observer} from 'mobx-react-lite'
import {useRef} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitButtonBlue, kitDisabledText, kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import type {TextFieldHandle} from '@/design/TextField'
import {bodyTextStyle14, bodyTextStyle16, mediumTextStyle, scaledDimension, titleTextStyle16} from '@/design/text'
import {thenFocus} from '../thenFocus'
import {EmailCodeEntry} from './EmailCodeEntry'
import {profileForm} from './ProfileFormController'

export const ValidateEmailPage = observer(function ValidateEmailPage() {
  // Read during the render, so that `observer` tracks the values and redraws the page when they
  // change.
  const {emailValidation} = profileForm()
  const {address, buttons} = emailValidation
  // Half of it becomes the width of the confirm button: a screen 390 wide gives a button of 195.
  const {width} = useScreenSize()
  // Shared by the code entry, which attaches it, and `thenFocus`, which receives it together with
  // the resend action.
  const field = useRef<TextFieldHandle>(null)
  const grey = bodyTextStyle16(kitGreyText)
  return (
    <Screen title="Valida tu correo" margin={20}>
      <Text style={titleTextStyle16(kitNavyText)}>Ingresa el código de 6 dígitos</Text>
      {scaledDimension(0.5)}
      <Text style={grey}>
        Enviamos el código a tu correo <Text style={titleTextStyle16(kitNavyText)}>{address}</Text>
      </Text>
      <Text style={grey}>Búscalo e ingresalo acá.</Text>
      {scaledDimension(1)}
      <EmailCodeEntry ref={field} validation={emailValidation} />
      {scaledDimension(0.5)}
      <View style={styles.resend}>
        <Text style={bodyTextStyle14(kitGreyText)}>¿No llegó el código?</Text>
        <Tap onPress={() => thenFocus(field, emailValidation.resendEmailCode)} reach={8} style={styles.link}>
          <Text style={mediumTextStyle(buttons.canResend ? kitButtonBlue : kitDisabledText)}>{'Reenviar código '}</Text>
        </Tap>
      </View>
      {scaledDimension(1)}
      <OrvelButton
        label="Confirmar"
        height={48}
        width={width / 2}
        onPressed={buttons.canConfirm ? emailValidation.confirmEmailCode : null}
      />
    </Screen>
  )
})

const styles = StyleSheet.create({
  resend: {alignItems: 'flex-end'},
  link: {paddingVertical: 4},
})
