/*
 * Draws steps 3 to 5 of the wallet's registration: the introductions to the identity check, to the
 * choice of a PIN and to the face check that confirms it. The screens keep no progress of their
 * own. Their main buttons run functions of validateIdentity through useBusyGuard, and these read
 * the shared accountOpening() and decide which page comes next. Moves between the steps replace
 * the route.
 */
import {StyleSheet, Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeService, replaceRoute} from '@/design/navigation'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle16, captionTextStyle12} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {showWalletInfo, whyWeAsk} from '../showWalletInfo'
import {onboardingFunnel, logOnboardingClick, logOnboardingStep, logOnboardingView} from './onboardingEvents'
import {StepScreen} from './StepScreen'
import {confirmNewPin, openPinCreation, startAccountCreation} from './validateIdentity'

type StepTextProps = {picture: string; title: string; text: string; isSmall?: boolean}

/**
 * The body that the three steps share. `isSmall` switches only the text below the heading from the
 * 16 style to the 12 caption style.
 */
const StepText = ({picture, title, text, isSmall}: StepTextProps) => (
  <>
    <Picture name={picture} width={180} height={180} />
    <Heading size={24} style={styles.text}>
      {title}
    </Heading>
    <Text style={[isSmall ? captionTextStyle12(kitGreyText) : bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
  </>
)

export function IdentityIntroScreen() {
  const start = useBusyGuard(() => {
    // Logged before startAccountCreation decides anything, so a start that ends at the camera
    // permission counts too.
    logOnboardingStep('inicioValidacionIdentidad', onboardingFunnel)
    // Without this return the guard would receive `undefined` while the registration is still
    // running.
    return startAccountCreation()
  })
  const explain = () => {
    logOnboardingClick('link_infoValidacionIdentidad')
    return showWalletInfo({
      title: whyWeAsk,
      message:
        'Por tu seguridad, solicitamos tu cédula e imagen facial para crear una huella digital y confirmar tu identidad.\n\nEsto facilitará futuros cambios de PIN y la recuperación de tu cuenta.',
    })
  }
  const goBack = () => {
    logOnboardingView('occupation')
    replaceRoute('/orvelpay/inscripcion/ocupacion')
  }
  return (
    <StepScreen title="Validación de identidad" step={3} onBack={goBack} onWhy={explain} onNext={start} isCentred>
      <StepText
        picture="lib/assets/anim/carnet_identity.json"
        title="Necesitamos validar tu identidad"
        text="Busca un lugar bien iluminado y ten contigo tu cédula de identidad vigente."
      />
    </StepScreen>
  )
}

export function PinIntroScreen() {
  // Nothing is logged here: openPinCreation does it, because it leaves out the click and the step
  // for the short registration.
  const start = useBusyGuard(openPinCreation)
  // Back leaves the registration: the account exists, so that there is no earlier step.
  return (
    <StepScreen title="Creación de PIN" step={4} onBack={closeService} onNext={start} isCentred>
      <StepText
        picture="lock_icon_onboarding.svg"
        title="Crea un PIN de seguridad"
        text="Piensa en una combinación que solo tú puedas recordar."
      />
    </StepScreen>
  )
}

export function PinConfirmationScreen() {
  // Needs the PIN that openPinCreation has put into accountOpening(). Without one, confirmNewPin
  // leads back to the PIN page and starts no face check.
  const start = useBusyGuard(confirmNewPin)
  return (
    <StepScreen
      title="Confirmación de seguridad"
      step={5}
      onBack={openPinIntro}
      onNext={start}
      isCentred
      note={
        <Text style={[captionTextStyle12(kitGreyText), styles.text]}>
          Tus datos están protegidos 🔒 Utilizamos un sistema encriptado pensado en tu seguridad.
        </Text>
      }
    >
      <StepText
        picture="women.svg"
        title="Para finalizar, validaremos la creación de tu PIN"
        text="Usaremos reconocimiento facial para verificar tu identidad al crear la cuenta."
        isSmall
      />
    </StepScreen>
  )
}

/**
 * Leaves a PIN that accountOpening() already holds as it is. openPinCreation replaces it only
 * after the user has chosen another.
 */
export function openPinIntro(): void {
  logOnboardingView('pinCreation')
  replaceRoute('/orvelpay/inscripcion/pin')
}

const styles = StyleSheet.create({text: {textAlign: 'center'}})
