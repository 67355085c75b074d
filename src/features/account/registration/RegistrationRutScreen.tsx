/*
 * Asks a new customer for their RUT, between the e-mail and the personal data. The controller
 * stores what is typed and judges whether it is valid, and submitRut decides which screen follows.
 */
import {observer} from 'mobx-react-lite'
import {Keyboard, Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {RutField} from '../fields/RutField'
import {openMailStep} from './openRegistration'
import {registration} from './RegistrationController'
import {logFieldTap} from './registrationEvents'
import {submitRut} from './registrationSteps'

export const RegistrationRutScreen = observer(function RegistrationRutScreen() {
  const newcomer = registration()
  // Reached from the submit key without a test of the RUT; submitRut logs the click and stops
  // there if it is invalid.
  const goOn = () => {
    Keyboard.dismiss()
    return submitRut()
  }
  // Only the button logs 'registroRUT'. The submit key goes directly to goOn.
  const press = () => {
    AmplitudService.logEvent('registroRUT')
    return goOn()
  }
  return (
    <Screen
      title="Ingresa tu RUT"
      onBack={openMailStep}
      bottom={<OrvelButton label="Continuar" wide onPressed={newcomer.rutValid ? press : null} />}
    >
      <Text style={bodyTextStyle16(kitGreyText)}>
        Con él puedes llevar un registro de compras, acumular puntos brio y acceder a beneficios exclusivos.
      </Text>
      {scaledDimension(1)}
      <RutField
        rut={newcomer.form.rut}
        onChange={newcomer.typeRut}
        onFocus={() => logFieldTap('rut')}
        onSubmit={goOn}
      />
    </Screen>
  )
})
