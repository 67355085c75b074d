import {observer} from 'mobx-react-lite'
import {Keyboard} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {Screen} from '@/design/Screen'
import {signOutLocally} from '@/session/home'
import {greeting} from '@/values/words'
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
      onBack={signOutLocally}
      bottom={<OrvelButton label="Guardar" wide onPressed={recovery.saveEnabled ? save : null} />}
    >
      <NewPasswordFields
        title={greeting(recovery.name)}
        repeatedLabel="Repetir contraseña"
        password={recovery.newPassword}
        repeated={recovery.repeatedPassword}
        onPassword={recovery.typePassword}
        onRepeated={recovery.typeRepeatedPassword}
      />
    </Screen>
  )
})
