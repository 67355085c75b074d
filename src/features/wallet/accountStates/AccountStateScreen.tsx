import {useState} from 'react'
import {closeRoute, replaceRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {PicturePage} from '../../../design/PicturePage'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {AmplitudService} from '../../../platform/analytics'
import {clearWalletSession, isWalletSessionStored} from '../../../session/keys/walletSession'
import {makeNewPin, requestPinFromUser} from '../../pin'
import {logIdentityAnswer} from '../onboarding/onboardingEvents'
import {balanceView} from '../payment/BalanceView'
import {askWallet} from '../walletApi'
import {wallet} from '../WalletStore'
import {closedSession, type AccountStateContent} from './accountStates'
import {showTransactionFailed} from './failurePages'

const labels = {recover: 'Recuperar cuenta', reactivate: 'Reactivar cuenta', leave: 'Volver al inicio'}

/** In the place of the wallet's home, for an account that cannot be used now. */
export function AccountStateScreen({route: {params}}: {route: {params: AccountStateContent}}) {
  const {title, message, wayOut, isClosed} = params
  const press = useBusyGuard({recover, reactivate, leave: closeRoute}[wayOut])
  return (
    <PicturePage
      stays
      picture={isClosed ? 'closed_account_orvel_pay.svg' : 'inactive_session_orvel_pay.svg'}
      barTitle=" "
      title={title}
      text={message}
      bottom={<OrvelButton label={labels[wayOut]} wide onPressed={press} />}
    />
  )
}

type InactiveParams = {route: {params?: {isForCheckout?: boolean}}}

/** This phone has no session of the wallet, or one that the wallet no longer takes. */
export function InactiveAccountScreen({route: {params}}: InactiveParams) {
  const [hadSession] = useState(isWalletSessionStored)
  const start = useBusyGuard(async () => {
    // A check that took long may have passed since.
    if (!(await hadSession) && (await isWalletSessionStored()))
      return goOn(params?.isForCheckout ? closeRoute : openHome)
    void AmplitudService.logEvent('inicioRecuperarCuentaOrvelPay')
    if (!(await makeNewPin())) return
    logIdentityAnswer('OK', {funnel: 'Recuperación Orvel Pay'})
    goOn(params?.isForCheckout ? closeRoute : openHome)
  })
  return (
    <PicturePage
      stays
      picture="inactive_session_orvel_pay.svg"
      barTitle=" "
      title="Por seguridad tu cuenta quedó inactiva"
      text="Para reactivar tu cuenta, valida tu identidad y crea un nuevo PIN"
      bottom={<OrvelButton label="Reactivar cuenta" wide onPressed={start} />}
    />
  )
}

/** A new PIN, once the person has shown who they are, brings a new session. */
async function recover() {
  if (await makeNewPin()) goOn(openHome)
}

const openHome = () => replaceRoute('/orvelpay')

/** Checkouts may offer the wallet again. */
function goOn(open: () => unknown) {
  void balanceView().refreshAccountState()
  open()
}

async function reactivate() {
  if ((await requestPinFromUser()).pinStatus !== 'valid') return
  const cuentaId = wallet().personalAccount?.cuentaId ?? ''
  const change = {cuentaId, cuentaEstado: 'ACTIVA', transaccionOrigen: 'DRAVI'}
  const {code, message} = await askWallet('gateway_cuentas_modificar', change)
  if (code === '200') return goOn(openHome)
  if (code === '404') {
    await clearWalletSession()
    return replaceRoute('/orvelpay/estado', closedSession)
  }
  // The gateway itself has told of a missing answer.
  if (code) await showTransactionFailed(message, 'Reintentar', 'reactiveAccount')
}
