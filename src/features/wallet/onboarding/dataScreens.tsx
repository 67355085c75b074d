/*
 * Holds the first two numbered steps of the longer registration: the address, then the occupation
 * and the place of taxation. Both pages edit the `data` form of `accountOpening()`, which also
 * decides through `canLeaveAddress` and `canLeaveOccupation` when a step may be left. Going on
 * closes the keyboard, logs the step and opens the next page. The pages replace one another, so
 * each one names its predecessor explicitly in `onBack`.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {Keyboard, StyleSheet, Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {showMessage} from '@/design/dialogs'
import {replaceRoute} from '@/design/navigation'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {subtitleTextStyle} from '@/design/text'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {AddressFields, OccupationFields} from '../contactData/fields'
import {RadioRow} from '../RadioRow'
import {showWalletInfo, whyWeAsk} from '../showWalletInfo'
import {accountOpening} from './AccountOpening'
import {logOnboardingClick, logOnboardingStep, logOnboardingView} from './onboardingEvents'
import {StepScreen} from './StepScreen'
import {openIdentityIntro} from './validateIdentity'
import {openPersonalData} from './WalletTermsScreen'

/** Asks for the user's address. */
export const PersonalAddressScreen = observer(function PersonalAddressScreen() {
  const opening = accountOpening()
  // Read during the render of an observer, so the next button follows `canLeaveAddress` while the
  // user fills in the fields.
  const {data, canLeaveAddress} = opening
  // The empty dependency list runs this once per mount. `void` hides the promise, since an effect
  // may return only a cleanup function or nothing.
  useEffect(() => void remindOfCard(), [])
  const goOn = () => {
    Keyboard.dismiss()
    logOnboardingStep('confirmaDatosPersonales')
    openOccupation()
  }
  // Returns the promise of the dialog, so the caller of `onWhy` can wait for it to close.
  const explain = () => {
    logOnboardingClick('link_infoDatosPersonales')
    return showWalletInfo({
      title: whyWeAsk,
      message:
        'Orvel Pay, como cuenta prepago, necesita tus datos para darte una mayor seguridad y cumplir con la regulación vigente.',
    })
  }
  return (
    <StepScreen
      title="Datos personales"
      step={1}
      onBack={backToTerms}
      onWhy={explain}
      onNext={canLeaveAddress ? goOn : null}
    >
      <Heading size={24}>Necesitamos algunos de tus datos</Heading>
      <AddressFields form={data} />
    </StepScreen>
  )
})

/** Returns to the terms, which have to be accepted again. */
function backToTerms() {
  logOnboardingView('terms')
  replaceRoute('/orvelpay/inscripcion/terminos')
}

/**
 * Shows the hint to have the identity card ready. It is called on each mount of the address page,
 * also when the user comes back from the occupation step, so the opening has to remember whether
 * the hint is still due.
 */
async function remindOfCard(): Promise<void> {
  const opening = accountOpening()
  // Both must agree: the remote setting switches the hint on for the app, and `remindsOfCard` says
  // whether this opening still wants it.
  if (!orvelPayRemoteSettings.identityCardOnboarding || !opening.remindsOfCard) return
  // Noted before the dialog is awaited, so the note is already in place while the dialog is still
  // open. After the await, a second mount in the meantime would find nothing noted.
  opening.noteReminder()
  await showMessage({
    image: <Picture name="prepare_id.svg" height={144} />,
    title: 'Prepara tu cédula de identidad',
    message: 'Antes de activar tu cuenta, ten lista tu cédula vigente, la necesitarás después.',
    primaryLabel: 'Entendido',
  })
}

/**
 * Logs the view here because OccupationScreen doesn't do so when it mounts.
 */
function openOccupation() {
  logOnboardingView('occupation')
  replaceRoute('/orvelpay/inscripcion/ocupacion')
}

/** Asks for the user's occupation, and where they pay taxes. */
export const OccupationScreen = observer(function OccupationScreen() {
  const opening = accountOpening()
  const {data, paysTaxesAbroad, canLeaveOccupation} = opening
  // Reached only when `canLeaveOccupation` is true, as the button has no handler otherwise.
  const goOn = () => {
    Keyboard.dismiss()
    logOnboardingStep('confirmaOcupacion')
    openIdentityIntro()
  }
  const explain = () => {
    logOnboardingClick('link_infoOcupacion')
    return showWalletInfo({
      title: whyWeAsk,
      message:
        'Orvel Pay, como cuenta prepago, te pide estos datos para cumplir con la regulación FATCA/CRS.\n\nInformar tu ocupación refuerza la protección y el cumplimiento normativo, contribuyendo a la seguridad de las operaciones financieras.',
    })
  }
  // Answers "Sí". Besides the logging, the change makes the banner about being contacted appear
  // below the choices, and "No" takes it away again.
  const payAbroad = () => {
    logOnboardingClick('radioButton_impuestosExtranjero')
    opening.setPaysTaxesAbroad(true)
  }
  // Back uses the same function as accepting the terms, so the personal data view is logged again
  // on return. The two radio rows show one boolean and its negation, so exactly one of them is
  // chosen.
  return (
    <StepScreen
      title="Ocupación"
      step={2}
      onBack={openPersonalData}
      onWhy={explain}
      onNext={canLeaveOccupation ? goOn : null}
    >
      <Heading size={24}>Cuéntanos más de ti</Heading>
      <Text style={subtitleTextStyle({color: kitNavyText})}>¿A qué te dedicas?</Text>
      <OccupationFields form={data} />
      <ChoiceGroup label="¿Pagas impuestos en el extranjero?" style={styles.choices}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{'¿Pagas impuestos en el extranjero? '}</Text>
        <RadioRow text="Sí" isChosen={paysTaxesAbroad} onPress={payAbroad} />
        <RadioRow text="No" isChosen={!paysTaxesAbroad} onPress={() => opening.setPaysTaxesAbroad(false)} />
      </ChoiceGroup>
      {paysTaxesAbroad && (
        <OrvelInfoBanner iconName="info_circle.svg" text="Un encargado de Orvel se pondrá en contacto contigo." />
      )}
    </StepScreen>
  )
})

const styles = StyleSheet.create({
  choices: {rowGap: 4, marginTop: 12},
})
