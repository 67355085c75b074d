import {observer} from 'mobx-react-lite'
import {Keyboard, Text} from 'react-native'
import {OrvelButton} from '../../../../design/OrvelButton'
import {kitGreyText, kitNavyText} from '../../../../design/palette'
import {Screen} from '../../../../design/Screen'
import {buildTextStyle, scaledDimension} from '../../../../design/text'
import {NewPasswordFields} from '../../fields/NewPasswordFields'
import {passwordRecovery} from './PasswordRecoveryController'

export const NewPasswordScreen = observer(function NewPasswordScreen() {
  const recovery = passwordRecovery()
  const save = () => {
    Keyboard.dismiss()
    return recovery.submitNewPassword()
  }
  return (
    <Screen
      title="Nueva Contraseña"
      hasBack={false}
      onBack={() => {}}
      bottom={
        <OrvelButton label="Guardar" height={48} width={Infinity} onPressed={recovery.saveEnabled ? save : null} />
      }
    >
      <Text role="heading" style={buildTextStyle({color: kitNavyText, weight: 700})}>
        ¡Hola {recovery.name}!
      </Text>
      {scaledDimension(0.5)}
      <Text style={buildTextStyle({color: kitGreyText})}>
        Por seguridad, debes crear una contraseña de al menos 8 caracteres que incluya números y letras.
      </Text>
      {scaledDimension(1)}
      <NewPasswordFields
        repeatedLabel="Repetir contraseña"
        password={recovery.newPassword}
        repeated={recovery.repeatedPassword}
        onPassword={recovery.typePassword}
        onRepeated={recovery.typeRepeatedPassword}
      />
    </Screen>
  )
})
