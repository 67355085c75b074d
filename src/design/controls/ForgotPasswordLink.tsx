/*
 * Shows a fixed text link for password recovery, as wide as its text, and leaves the action to the
 * caller.
 */
import {Text} from 'react-native'
import {kitBlue} from '../palette'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'

export function ForgotPasswordLink({onTap}: {onTap: () => unknown}) {
  return (
    <Tap onPress={onTap} role="link" reach={12} style={{paddingBottom: 1, alignSelf: 'flex-start'}}>
      <Text style={mediumTextStyle(kitBlue)}>Recuperar contraseña</Text>
    </Tap>
  )
}
