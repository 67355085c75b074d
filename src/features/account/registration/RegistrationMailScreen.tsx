import {observer} from 'mobx-react-lite'
import {Keyboard, Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension} from '@/design/text'
import {TextField} from '@/design/TextField'
import {signOutLocally} from '@/session/home'
import {registration} from './RegistrationController'
import {logFieldTap} from './registrationEvents'
import {submitMail} from './registrationSteps'

export const RegistrationMailScreen = observer(function RegistrationMailScreen() {
  const newcomer = registration()
  // The submit key of the keyboard runs this for an invalid address too; submitMail then logs the
  // click and returns at its own test of mailValid.
  const goOn = () => {
    Keyboard.dismiss()
    return submitMail()
  }
  return (
    <Screen
      title="Ingresa tu correo"
      onBack={signOutLocally}
      bottom={<OrvelButton label="Continuar" wide onPressed={newcomer.mailValid ? goOn : null} />}
    >
      <Text style={bodyTextStyle16(kitGreyText)}>Ahora que validamos tu teléfono vincula tu correo electrónico.</Text>
      {scaledDimension(1)}
      <TextField
        label="Correo electrónico"
        hint="Ingresa tu email"
        keyboard="email"
        capitalize="none"
        autoComplete="email"
        submitKey="next"
        maxLength={50}
        value={newcomer.form.email}
        onChange={newcomer.typeMail}
        onFocus={() => logFieldTap('correo')}
        onSubmit={goOn}
      />
    </Screen>
  )
})
