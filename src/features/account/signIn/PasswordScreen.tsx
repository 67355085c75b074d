/*
 * Draws the password step of the sign-in from the state of the controller, which owns the
 * password, the owner's name and the rule for when a password may be sent. The screen is an
 * observer, so each typed character goes to typePassword and comes back as the new value of the
 * field. From here the user can submit, recover the password, change the account or go back to a
 * new page for the phone number.
 */
import {observer} from 'mobx-react-lite'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {fetchPages} from '@/design/fetchPages'
import {ForgotPasswordLink} from '@/design/controls/ForgotPasswordLink'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, mediumTextStyle, scaledDimension, titleTextStyle16} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {greeting} from '@/values/words'
import {passwordSignIn} from './PasswordSignInController'
import {phoneSignIn} from './PhoneSignInController'
import {logFieldTap} from './signInEvents'

export const PasswordScreen = observer(function PasswordScreen() {
  const signIn = passwordSignIn()
  // Closes the keyboard before the account changes, so that it does not stay open over the next
  // page. Nothing waits for the promise, hence `void`.
  const changeAccount = () => {
    Keyboard.dismiss()
    void signIn.changeAccount()
  }
  // The code for recovery is fetched on the first tap rather than with this screen. If fetchPages
  // yields nothing, `?.` ends the attempt and the user stays here.
  const recoverPassword = useBusyGuard(async () => {
    const pages = await fetchPages(() => import('../screensBeforeSignIn'))
    await pages?.startPasswordRecovery()
  })
  // The button and the keyboard's submit key both test canSignIn, so a password that is too short
  // can't be sent either way. The question at the bottom depends on the name: "Ana" gives "¿No
  // eres Ana?", and an empty name gives the impersonal form.
  return (
    <Screen
      title="Ingresa tu contraseña"
      hasBack={false}
      onBack={phoneSignIn().askForPhone}
      bottom={
        <OrvelButton label="Iniciar sesión" wide onPressed={signIn.canSignIn ? signIn.submitPasswordSignIn : null} />
      }
    >
      <Text style={titleTextStyle16(kitNavyText)}>{greeting(signIn.ownerName)}</Text>
      <Text style={bodyTextStyle16(kitGreyText)}>Ingresa tu contraseña para iniciar sesión</Text>
      {scaledDimension(1)}
      <TextField
        label="Contraseña"
        hint="Ingresa tu contraseña"
        secure
        submitKey="next"
        maxLength={40}
        value={signIn.password}
        onChange={signIn.typePassword}
        onFocus={() => logFieldTap('appLog_contrasena')}
        onSubmit={() => signIn.canSignIn && signIn.submitPasswordSignIn()}
      />
      {scaledDimension(0.5)}
      <ForgotPasswordLink onTap={recoverPassword} />
      {scaledDimension(1)}
      <View style={styles.other}>
        <Text style={[bodyTextStyle14(kitNavyText), styles.question]}>
          {signIn.ownerName ? `¿No eres ${signIn.ownerName}?` : '¿No es tu cuenta?'}
        </Text>
        <Tap onPress={changeAccount} reach={8} role="link">
          <Text style={mediumTextStyle(kitBlue)}> Cambiar de cuenta</Text>
        </Tap>
      </View>
    </Screen>
  )
})

/**
 * Wrapping lets the link move below the question when a long name or a large font fills the row.
 */
const styles = StyleSheet.create({
  other: {flexDirection: 'row', justifyContent: 'center', flexWrap: 'wrap'},
  question: {textAlign: 'center'},
})
