/*
 * Collects the RUT that starts a password recovery. Typed text goes to the controller through
 * typeRut and comes back as the value of the field, and going back signs the user out locally.
 */
import {observer} from 'mobx-react-lite'
import {Keyboard, Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension} from '@/design/text'
import {signOutLocally} from '@/session/home'
import {RutField} from '../../fields/RutField'
import {passwordRecovery} from './PasswordRecoveryController'

export const PasswordRecoveryRutScreen = observer(function PasswordRecoveryRutScreen() {
  const recovery = passwordRecovery()
  // The button gets this only while rutValid holds, but the field passes it as onSubmit without
  // that condition, so submitRecoveryRut can be called with an incomplete RUT.
  const goOn = () => {
    Keyboard.dismiss()
    return recovery.submitRecoveryRut()
  }
  return (
    <Screen
      title="Ingresa tu RUT"
      onBack={signOutLocally}
      bottom={<OrvelButton label="Continuar" wide onPressed={recovery.rutValid ? goOn : null} />}
    >
      <Text style={bodyTextStyle16(kitGreyText)}>
        Con él puedes llevar un registro de tus compras, acumular puntos brio y acceder a beneficios exclusivos.
      </Text>
      {scaledDimension(1)}
      <RutField rut={recovery.rut} onChange={recovery.typeRut} onSubmit={goOn} />
    </Screen>
  )
})
