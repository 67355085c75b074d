/*
 * Introduces the identity check in two variants, one for the identity card and one for the face.
 * Both start the same `startIdentityVerification`; the `Scan` value only selects the names of the
 * analytics events. Leaving goes through a dialog first, and the session ends only if the user
 * confirms there.
 */
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {scaledDimension} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {TextLink} from '../../TextLink'
import {abandonAccountRecovery} from './AccountRecoveryController'
import {exitDialogEvents, logRecoveryClick, type Scan} from './recoveryEvents'
import {showRecoveryMessage} from './recoveryMessage'
import {startIdentityVerification} from './startIdentityVerification'
import {showWhyWeAsk} from './WhyWeAskSheet'

export function DocumentScanIntroScreen() {
  // The sheet is not awaited, so the click is logged when it opens and not when the user closes
  // it.
  const explain = () => {
    void showWhyWeAsk()
    logRecoveryClick('explicacionDatos_onboardingJumioRegistro')
  }
  return (
    <PicturePage
      picture="lib/assets/anim/validate_identity_jumio.json"
      title="Necesitamos escanear tu cédula de identidad"
      text="Recuerda tener tu cédula de identidad a mano para el siguiente paso."
      action={<TextLink text="Salir" onPress={() => leave('document')} />}
      onBack={() => leave('document')}
      bottom={<ValidateButton scan="document" />}
    >
      {scaledDimension(0.5)}
      <TextLink align="center" text="¿Por qué te pedimos estos datos?" onPress={explain} />
    </PicturePage>
  )
}

export function FaceScanIntroScreen() {
  return (
    <PicturePage
      picture="img_validate_identity.svg"
      title="Necesitamos validar tu identidad."
      text="Para tu seguridad realizaremos un escaneo de tu rostro"
      action={<TextLink text="Salir" onPress={() => leave('face')} />}
      onBack={() => leave('face')}
      bottom={<ValidateButton scan="face" />}
    />
  )
}

/**
 * Ending of the click names: for the face, the buttons log `validar_onboardingJumioRostro` and
 * `salir_onboardingJumioRostro`.
 */
const componentEnd: Record<Scan, string> = {document: 'onboardingJumioRegistro', face: 'onboardingJumioRostro'}

/**
 * The promise of the verification is returned, not dropped, so that `useBusyGuard` receives it.
 */
function ValidateButton({scan}: {scan: Scan}) {
  const validate = useBusyGuard(() => {
    AmplitudService.logEvent('inicioValidacionIdentidadRecuperacion')
    logRecoveryClick(`validar_${componentEnd[scan]}`)
    return startIdentityVerification()
  })
  return <OrvelButton label="Validar" wide onPressed={validate} />
}

/**
 * Logs the wish to leave, which is separate from the dialog's own events for being shown,
 * cancelled or confirmed.
 */
function leave(scan: Scan) {
  logRecoveryClick(`salir_${componentEnd[scan]}`)
  return showRecoveryExitDialog(scan)
}

function showRecoveryExitDialog(scan: Scan) {
  const events = exitDialogEvents(scan)
  events.shown()
  return showRecoveryMessage({
    title: '¿Estás seguro de salir?',
    message: 'Si no validamos tu identidad, tendrás que realizar el proceso nuevamente',
    primaryLabel: 'Salir sin validar',
    primaryWidth: 224,
    destructive: true,
    onCancel: events.cancelled,
    // The event is logged before `abandonAccountRecovery`, while the session still exists.
    onPrimary() {
      events.left()
      return abandonAccountRecovery()
    },
  })
}
