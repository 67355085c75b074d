/*
 * Draws the first step of the sign-in, where the user types a phone number and asks for a code by
 * SMS. The typed text lives in the controller, which normalises it and decides when it is
 * complete; the screen enables its button from that. Opening the page for the code is left to the
 * controller, since it happens only if a code was sent.
 */
import {observer} from 'mobx-react-lite'
import {Keyboard, StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {PhoneField} from '@/design/fields/PhoneField'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {scaledDimension} from '@/design/text'
import {phoneSignIn} from './PhoneSignInController'
import {logFieldTap, logSignInClick} from './signInEvents'

export const PhoneNumberScreen = observer(function PhoneNumberScreen() {
  const signIn = phoneSignIn()
  const goOn = () => {
    Keyboard.dismiss()
    // Runs up to its first `await` before the click is logged, and the request then continues in
    // the background.
    void signIn.sendFirstSignInCode()
    logSignInClick('appLog_boton_continuar_telefono')
  }
  // The number is complete at nine characters: with eight, the button gets null and the keyboard's
  // key does nothing.
  return (
    <Screen hasBack={false} bottom={<OrvelButton label="Continuar" wide onPressed={signIn.phoneValid ? goOn : null} />}>
      {scaledDimension(1)}
      <View style={styles.logo}>
        <Picture name="lib/assets/dravi_orvel.png" width={160} label="Orvel" />
      </View>
      {scaledDimension(1)}
      <Heading size={16} weight={400} color={kitGreyText}>
        ¡Hola! Necesitamos tu número de teléfono para que puedas ingresar a app Orvel.
      </Heading>
      {scaledDimension(1)}
      <PhoneField
        label="Número de teléfono"
        autoComplete="tel-national"
        submitKey="next"
        value={signIn.typed}
        onChange={signIn.typePhone}
        onFocus={() => logFieldTap('appLog_telefono')}
        onSubmit={() => signIn.phoneValid && signIn.sendFirstSignInCode()}
      />
    </Screen>
  )
})

const styles = StyleSheet.create({logo: {alignItems: 'center'}})
