/*
 * Closes a recovery that was refused and shows the reason stored by the controller's `refuse`. The
 * link, the back action and the button all end the session.
 */
import {observer} from 'mobx-react-lite'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {TextLink} from '../../TextLink'
import {abandonAccountRecovery, accountRecovery} from './AccountRecoveryController'

/**
 * The message starts as an empty string, so `||` is needed for the general text to appear; `??`
 * would let the empty one through.
 */
export const RecoveryRefusedScreen = observer(function RecoveryRefusedScreen() {
  return (
    <PicturePage
      picture="img_calendar.svg"
      title="¡Lo sentimos mucho!"
      text={accountRecovery().blockedMessage || 'Por ahora no puedes recuperar tu cuenta.'}
      action={<TextLink text="Salir" onPress={abandonAccountRecovery} />}
      onBack={abandonAccountRecovery}
      bottom={<OrvelButton label="Finalizar" wide onPressed={abandonAccountRecovery} />}
    />
  )
})
