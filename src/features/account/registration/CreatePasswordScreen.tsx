/*
 * Takes the new password twice and the acceptance of the terms, and then creates the account. The
 * values live in the shared registration controller; the screen shows them and passes changes
 * back. The button has a handler only while both passwords match and the terms are accepted, and
 * submitCreateAccount tests the same two conditions again.
 */
import {observer} from 'mobx-react-lite'
import {Keyboard, StyleSheet, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {OrvelButton} from '@/design/OrvelButton'
import {Screen} from '@/design/Screen'
import {scaledDimension} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {localTimeText} from '@/values/dates'
import {NewPasswordFields} from '../fields/NewPasswordFields'
import {openPersonalDataEntry} from './openRegistration'
import {registration} from './RegistrationController'
import {logFieldTap} from './registrationEvents'
import {submitCreateAccount} from './registrationSteps'
import {termsParts} from './termsParts'
import {TermsText} from './TermsText'

export const CreatePasswordScreen = observer(function CreatePasswordScreen() {
  const newcomer = registration()
  // The date and the event are sent on the press, before the request, so they are recorded even
  // when the account is then refused. The promise is returned so that the guard can follow the
  // attempt to its end.
  const create = useBusyGuard(() => {
    AmplitudService.identify({fecha_creacion_app: localTimeText(new Date())})
    AmplitudService.logEvent('contraseñaCreada')
    Keyboard.dismiss()
    return submitCreateAccount()
  })
  // The same parts serve twice: joined into one string as the label of the checkbox, and piece by
  // piece, with links, in TermsText.
  const terms = termsParts(newcomer.form.termsDocuments)
  const isReady = newcomer.passwordsMatch && newcomer.termsAccepted
  return (
    <Screen
      title="Contraseña"
      onBack={() => openPersonalDataEntry()}
      bottom={<OrvelButton label="Crear cuenta" wide onPressed={isReady ? create : null} />}
    >
      <NewPasswordFields
        title="Crea tu contraseña"
        repeatedLabel="Repite tu contraseña"
        password={newcomer.password}
        repeated={newcomer.passwordRepeat}
        onPassword={newcomer.typePassword}
        onRepeated={newcomer.typePasswordRepeat}
        onPasswordFocus={() => logFieldTap('Contrasena')}
        onRepeatedFocus={() => logFieldTap('RepiteTuContrasena')}
      />
      {scaledDimension(1)}
      <View style={styles.terms}>
        <CheckBox
          checked={newcomer.termsAccepted}
          onToggle={newcomer.toggleTerms}
          label={terms.map(({text}) => text).join('')}
        />
        <TermsText parts={terms} />
      </View>
    </Screen>
  )
})

const styles = StyleSheet.create({terms: {flexDirection: 'row', alignItems: 'center', columnGap: 12}})
