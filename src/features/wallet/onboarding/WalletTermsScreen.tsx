/*
 * Asks the user to accept the terms and the privacy policy before the address step of the longer
 * registration. Each document has its own tick, and the accept button receives a handler only when
 * both are set. Accepting logs the step and then goes through `openPersonalData`, which the
 * occupation step also uses as its way back.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {AcceptanceRow} from '../terms/AcceptanceRow'
import {openDocument} from '../terms/openDocument'
import {walletDocuments} from './AccountOpening'
import {logOnboardingClick, logOnboardingStep, logOnboardingView} from './onboardingEvents'

export function WalletTermsScreen() {
  // Both ticks live in local state, so they are gone once the screen unmounts, and a user who
  // comes back has to tick them again.
  const [areTermsAccepted, setAreTermsAccepted] = useState(false)
  const [isPrivacyAccepted, setIsPrivacyAccepted] = useState(false)
  const {terminosCondiciones, politicaPrivacidad} = walletDocuments()
  // Reachable only with both ticks set, so it doesn't check them again.
  const accept = () => {
    logOnboardingStep('aceptaTerminosCondiciones', {funnel: 'Orvel Pay'})
    openPersonalData()
  }
  return (
    <Screen
      bottom={
        <View style={styles.bottom}>
          <AcceptanceRow
            isAccepted={areTermsAccepted}
            onToggle={() => {
              // Logged on every toggle, so unticking counts as a click too.
              logOnboardingClick('checkBox_tyc')
              setAreTermsAccepted(!areTermsAccepted)
            }}
            text="He leído y acepto los "
            link={{
              text: 'Términos y condiciones',
              onPress() {
                logOnboardingClick('link_tyc')
                // `void` drops the promise on purpose: nothing on this page waits for the document
                // to open.
                void openDocument(terminosCondiciones.url, 'externalApplication')
              },
            }}
          />
          <AcceptanceRow
            isAccepted={isPrivacyAccepted}
            onToggle={() => {
              logOnboardingClick('checkBox_politicaPriv')
              setIsPrivacyAccepted(!isPrivacyAccepted)
            }}
            text="He leído y acepto las "
            link={{
              text: 'Políticas de privacidad',
              onPress: () => openDocument(politicaPrivacidad.url, 'externalApplication'),
            }}
          />
          <OrvelButton label="Aceptar" wide onPressed={areTermsAccepted && isPrivacyAccepted ? accept : null} />
        </View>
      }
      contentStyle={styles.content}
    >
      <Picture name="new_account_onboarding.svg" width={180} height={180} />
      <Heading size={24} style={styles.text}>
        Nos importa que estés bien informado
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        Antes de activar tu cuenta en Orvel Pay, es necesario que aceptes tanto sus Términos y Condiciones como su
        Política de Privacidad.
      </Text>
    </Screen>
  )
}

/**
 * Logs the view together with the navigation, because PersonalAddressScreen doesn't log it itself.
 * Code that opens the route directly has to log 'personalData' on its own, as StepsIntroScreen
 * does for its form.
 */
export function openPersonalData(): void {
  logOnboardingView('personalData')
  replaceRoute('/orvelpay/inscripcion/datos')
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center', rowGap: 12},
  text: {textAlign: 'center'},
  bottom: {rowGap: 14},
})
