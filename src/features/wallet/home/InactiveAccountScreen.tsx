import {closeRoute, replaceRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {PicturePage} from '../../../design/PicturePage'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {AmplitudService} from '../../../platform/analytics'
import {makeNewPin} from '../../pin'

/** This phone has no session of the wallet: a new PIN brings one. */
export function InactiveAccountScreen() {
  const reactivate = useBusyGuard(async () => {
    void AmplitudService.logEvent('inicioRecuperarCuentaOrvelPay')
    if (await makeNewPin()) replaceRoute('/orvelpay')
  })
  return (
    <PicturePage
      picture="inactive_session_orvel_pay.svg"
      barTitle=" "
      onBack={closeRoute}
      title="Por seguridad tu cuenta quedó inactiva"
      text="Para reactivar tu cuenta, valida tu identidad y crea un nuevo PIN"
      bottom={<OrvelButton label="Reactivar cuenta" wide onPressed={reactivate} />}
    />
  )
}
