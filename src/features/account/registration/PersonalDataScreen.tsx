/*
 * Collects the names and the birth date of a new customer. Input goes straight into the form of
 * the shared registration controller, whose personalDataComplete enables the button. That getter
 * only asks for non-empty values, so the age and names made of spaces are left to
 * submitPersonalData.
 */
import {observer} from 'mobx-react-lite'
import {Keyboard, Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension, titleTextStyle16} from '@/design/text'
import {TextField} from '@/design/TextField'
import {AmplitudService} from '@/platform/analytics'
import {nameLetters} from '@/values/inputChecks'
import {BirthDateField} from '../fields/BirthDateField'
import {openRutStep} from './openRegistration'
import {registration} from './RegistrationController'
import {logFieldTap} from './registrationEvents'
import {submitPersonalData} from './registrationSteps'

/**
 * Both name fields spread these props, so the limit of 30 characters holds for each one
 * separately. "as const" keeps 'words' and 'next' as literal types instead of string.
 */
const name = {
  capitalize: 'words',
  submitKey: 'next',
  maxLength: 30,
  allowed: nameLetters,
} as const

/**
 * The birth date has no tap logging here because chooseBirthDate does it, once per visit:
 * openPersonalDataEntry sets personalDataPending again.
 */
export const PersonalDataScreen = observer(function PersonalDataScreen() {
  const newcomer = registration()
  const {form} = newcomer
  // The event is logged even when submitPersonalData then turns down the age or the names.
  const goOn = () => {
    Keyboard.dismiss()
    AmplitudService.logEvent('registroDatosPersonales')
    return submitPersonalData()
  }
  return (
    <Screen
      title="Datos personales"
      onBack={openRutStep}
      bottom={<OrvelButton label="Continuar" wide onPressed={newcomer.personalDataComplete ? goOn : null} />}
    >
      <Text style={titleTextStyle16(kitNavyText)}>¡Ya falta poco!</Text>
      {scaledDimension(0.5)}
      <Text style={bodyTextStyle16(kitGreyText)}>
        Queremos saber algunas cosas de ti para darte una experiencia personalizada
      </Text>
      {scaledDimension(1)}
      <TextField
        {...name}
        label="Nombre"
        autoComplete="given-name"
        value={form.firstName}
        onChange={newcomer.typeFirstName}
        onFocus={() => logFieldTap('Nombre')}
      />
      {scaledDimension(1)}
      <TextField
        {...name}
        label="Apellidos"
        autoComplete="family-name"
        value={form.lastName}
        onChange={newcomer.typeLastName}
        onFocus={() => logFieldTap('Apellidos')}
      />
      {scaledDimension(1)}
      <BirthDateField label="Fecha de nacimiento" value={form.birthDate} onChange={newcomer.chooseBirthDate} />
    </Screen>
  )
})
