/*
 * Provides the pages around the data entry for a business account: the invitation, the terms, the
 * introduction to the form and the final authorization. They share one layout with a picture, a
 * title and a text, and differ in their bottom area. The invitation leads to the terms, these to
 * the introduction, and that one fills in the representative before the form screens begin. After
 * those, the last page starts the activation, which uses everything the form has collected.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelStepProgress} from '@/design/notices/OrvelStepProgress'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {AcceptanceRow} from '../terms/AcceptanceRow'
import {openDocument} from '../terms/openDocument'
import {activateBusinessAccount} from './activateBusinessAccount'
import {businessForm} from './BusinessForm'

/**
 * The bottom is free content, because the terms page puts its two acceptance rows there together
 * with the button.
 */
type IntroProps = {
  barTitle?: string
  picture: string
  title: ReactNode
  text: string
  bottom: ReactNode
  /**
   * Replaces what the bar's control does. A page that passes it has to close itself.
   */
  onControl?: () => unknown
  hasCross?: boolean
  /**
   * Position among the 4 steps. Pages that leave it out show no progress.
   */
  step?: number
}

/**
 * Holds no state and does not touch the form; the pages pass in what they read from it.
 */
function BusinessPage({barTitle, picture, title, text, bottom, onControl, hasCross, step}: IntroProps) {
  return (
    <Screen
      title={barTitle}
      hasCross={hasCross}
      onControl={onControl}
      bottom={<View style={styles.bottom}>{bottom}</View>}
    >
      {!!step && <OrvelStepProgress current={step} total={4} />}
      <View style={styles.content}>
        <Picture name={picture} width={180} height={180} />
        <Heading size={24} style={styles.text}>
          {title}
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
      </View>
    </Screen>
  )
}

/**
 * Writes nothing to the form, so leaving from here needs no clearing.
 */
export const BusinessIntroScreen = () => (
  <BusinessPage
    picture="onboarding_opf.svg"
    hasCross
    title={
      <>
        ¡Activa Orvel Pay
        <Text style={styles.accent}> Negocio!</Text>
      </>
    }
    text="Activa tu cuenta digital para tu negocio sin costo. Abona saldo, transferencias y más."
    bottom={<OrvelButton label="Activar cuenta" wide onPressed={() => openRoute('/orvelpay/negocio/terminos')} />}
  />
)

/**
 * Both acceptances live in the form and not in the screen, so they survive going on to later
 * pages. The request later sends the versions of the two documents from the same configuration
 * that supplies the links here.
 */
export const BusinessTermsScreen = observer(function BusinessTermsScreen() {
  const form = businessForm()
  const {areTermsAccepted, isPrivacyAccepted} = form.terms
  const {terminosCondiciones, politicaPrivacidad} = userDataState.current.configuracion.configuracionBilletera
  // Reached only with both boxes ticked, because the button gets null instead of this function
  // until then.
  const goOn = () => {
    AmplitudService.logEvent('aceptaTerminosCondiciones', {nombre_cta: 'Aceptar'})
    openRoute('/orvelpay/negocio/datos')
  }
  return (
    <BusinessPage
      picture="onboarding_tcpp_opf.svg"
      onControl={() => {
        // Takes back both acceptances before the page closes, so the user has to give them again
        // on the next visit.
        form.clear('terms')
        closeRoute()
      }}
      title="Nos importa que estés bien informado"
      text="Antes de activar tu cuenta en Orvel Pay Negocio, es necesario que aceptes tanto sus Términos y Condiciones como su Política de Privacidad."
      bottom={
        <>
          <AcceptanceRow
            isAccepted={areTermsAccepted}
            onToggle={() => form.change('terms', {areTermsAccepted: !areTermsAccepted})}
            text="He leído y acepto los "
            link={{
              text: 'Términos y condiciones',
              // Opening the document does not tick the box; that happens through onToggle alone.
              onPress: () => openDocument(terminosCondiciones.url, 'externalApplication'),
            }}
          />
          <AcceptanceRow
            isAccepted={isPrivacyAccepted}
            onToggle={() => form.change('terms', {isPrivacyAccepted: !isPrivacyAccepted})}
            text="He leído y acepto las "
            link={{
              text: 'Políticas de privacidad',
              onPress: () => openDocument(politicaPrivacidad.url, 'externalApplication'),
            }}
          />
          <OrvelButton label="Aceptar" wide onPressed={form.isComplete('terms') ? goOn : null} />
        </>
      }
    />
  )
})

/**
 * Reads the form only when the button is pressed and shows none of its values, so it does not need
 * to be an observer.
 */
export function BusinessDataIntroScreen() {
  const goOn = () => {
    // Has to run before the next page opens, because name and RUT are locked there and would
    // otherwise stay empty, which blocks the step. Running it again after going back does no harm:
    // an e-mail address still in the form is kept, and one that was cleared is filled from the
    // user's data.
    businessForm().fillRepresentative()
    openRoute('/orvelpay/negocio/representante')
  }
  return (
    <BusinessPage
      barTitle="Datos de tu negocio"
      picture="bussiness_data_opf.svg"
      title="Datos de tu negocio"
      text="Ingresa los datos del representante legal y los datos de tu empresa para configurar tu cuenta Orvel Pay Negocio"
      bottom={<OrvelButton label="Siguiente" wide onPressed={goOn} />}
    />
  )
}

/**
 * Shows step 4, the end of the progress that the form screens begin at 1.
 */
export function BusinessPinScreen() {
  // Activation spans the PIN, the creation and the waiting. A second run beside the first would
  // send another creation request, so it goes through the busy guard.
  const activate = useBusyGuard(activateBusinessAccount)
  return (
    <BusinessPage
      barTitle="Confirmación de seguridad"
      step={4}
      picture="pin_confirmation_opf.svg"
      title="Autorización"
      text="Ingresa tu PIN de seguridad Orvel Pay para autorizar la creación de la cuenta."
      bottom={<OrvelButton label="Siguiente" wide onPressed={activate} />}
    />
  )
}

/**
 * The text style centres both the title and the paragraph, and the accent colours only the last
 * word of the invitation's title.
 */
const styles = StyleSheet.create({
  bottom: {rowGap: 14},
  content: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', rowGap: 12},
  text: {textAlign: 'center'},
  accent: {color: kitBlue},
})
