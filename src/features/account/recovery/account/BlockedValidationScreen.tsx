/*
 * Shows the point at which the identity cannot be validated in the app and leaves the user two
 * ways to contact support. Both "Salir" and the back action run `abandonAccountRecovery`, so going
 * back ends the session and does not return to an earlier step.
 */
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {callSupport, openSupportChat} from '@/network/support'
import {TextLink} from '../../TextLink'
import {abandonAccountRecovery} from './AccountRecoveryController'
import {logRecoveryClick} from './recoveryEvents'

export function BlockedValidationScreen() {
  return (
    <PicturePage
      picture="img_unknown_identity.svg"
      title="No podemos validar tu identidad"
      text="Contáctanos para que puedas ingresar a tu cuenta."
      action={<TextLink text="Salir" onPress={abandonAccountRecovery} />}
      onBack={abandonAccountRecovery}
      bottom={<SupportContactButtons />}
    />
  )
}

function SupportContactButtons() {
  // The click is logged first, so it counts however the call to support turns out.
  const call = () => {
    logRecoveryClick('validacionBloqueada_llamar')
    return callSupport()
  }
  const write = () => {
    logRecoveryClick('validacionBloqueada_whatsapp')
    return openSupportChat()
  }
  return (
    <>
      <OrvelButton label="Llamar ahora" wide style={OrvelButtonStyle.outlined} onPressed={call} />
      <OrvelButton label="Escribe por WhatsApp" wide onPressed={write} />
    </>
  )
}
