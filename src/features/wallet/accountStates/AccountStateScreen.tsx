import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {closeRoute, replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {isSignedOutOrCancelled, tellUnknown} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {refreshWalletState} from '@/session/paymentMethods/fetchPaymentMethods'
import {makeNewPin, requestPinFromUser, stillValidating} from '@/features/pin'
import {followUpIdentityCheck, wayIn} from '../openWallet'
import {logIdentityAnswer} from '../onboarding/onboardingEvents'
import {changeWallet, inWallet} from '../changeWallet'
import {useIdentityCheckEnd} from '../useIdentityCheckEnd'
import {returnToNeed} from '../walletNeed'
import {wallet} from '../WalletStore'
import {isUsable, type AccountStateContent} from './accountStates'
import {showTransactionFailed} from './failurePages'

const labels = {recover: 'Recuperar cuenta', reactivate: 'Reactivar cuenta', leave: 'Volver al inicio'}

/** Replaces the wallet's home when the account can't be used. */
export function AccountStateScreen({route: {params}}: {route: {params: AccountStateContent}}) {
  const {title, message, wayOut, isClosed} = params
  const press = useBusyGuard({recover, reactivate, leave: closeRoute}[wayOut])
  return (
    <PicturePage
      stays
      picture={isClosed ? 'closed_account_orvel_pay.svg' : 'inactive_session_orvel_pay.svg'}
      hasBack
      title={title}
      text={message}
      bottom={<OrvelButton label={labels[wayOut]} wide onPressed={press} />}
    />
  )
}

type InactiveParams = {isForCheckout?: boolean}

/** Lets the user recover a wallet that has no valid session on this phone. */
export function InactiveAccountScreen({route: {params}}: {route: {params?: InactiveParams}}) {
  const start = useBusyGuard(async () => {
    const page = pageInFront()
    // A check that was refused meanwhile is explained first. One that is still running may be started again.
    const fetched = await fetchOnPage(async () => {
      await followUpIdentityCheck()
      return isWalletSessionStored()
    }, 'Orvel Pay')
    if (!fetched) return
    if (!fetched.answer) {
      AmplitudService.logEvent('inicioRecuperarCuentaOrvelPay')
      if (!(await makeNewSession(page))) return
      logIdentityAnswer('OK', {funnel: 'Recuperación Orvel Pay'})
    }
    goOn(page, params)
  })
  return (
    <PicturePage
      stays={!params?.isForCheckout}
      picture="inactive_session_orvel_pay.svg"
      hasBack
      title="Por seguridad tu cuenta quedó inactiva"
      text="Para reactivar tu cuenta, valida tu identidad y crea un nuevo PIN"
      bottom={<OrvelButton label="Reactivar cuenta" wide onPressed={start} />}
    />
  )
}

/** Shown to a user who comes back while their identity is still being checked. */
export function IdentityCheckScreen() {
  useIdentityCheckEnd('/orvelpay/validando', closeRoute)
  return (
    <PicturePage
      {...stillValidating}
      hasCross
      bottom={
        <>
          <OrvelButton label="Salir" wide onPressed={closeRoute} />
          <OrvelButton
            label="Comenzar de nuevo"
            wide
            style={OrvelButtonStyle.text}
            onPressed={() => replaceRoute(wayIn())}
          />
        </>
      }
    />
  )
}

async function recover() {
  const page = pageInFront()
  const fetched = await fetchOnPage(
    async () => ((await followUpIdentityCheck()) ? 'running' : isWalletSessionStored()),
    'Orvel Pay',
  )
  if (!fetched) return
  if (fetched.answer === 'running') return page.replace('/orvelpay/validando')
  if (fetched.answer || (await makeNewSession(page))) goOn(page)
}

/**
 * Creates a session with a new PIN and an identity check. Closes the page when the user leaves while the check is
 * running.
 */
async function makeNewSession(page: PageHandle): Promise<boolean> {
  if (await makeNewPin()) return true
  if ((await fetchOnPage(followUpIdentityCheck, 'Orvel Pay'))?.answer) page.close()
  return false
}

/** Opens the wallet in place of the page, or returns to what needs it, and lets checkouts offer it again. */
function goOn(page: PageHandle, {isForCheckout = false}: InactiveParams = {}) {
  void refreshWalletState()
  if (isForCheckout) page.close()
  else if (!returnToNeed()) page.replace('/orvelpay')
}

async function reactivate() {
  const page = pageInFront()
  if ((await requestPinFromUser()).pinStatus !== 'valid') return
  const cuentaId = wallet().personalAccount?.cuentaId ?? ''
  const change = {cuentaId, cuentaEstado: 'ACTIVA', transaccionOrigen: 'DRAVI'}
  const answer = await changeWallet(
    'gateway_cuentas_modificar',
    change,
    inWallet(() => isUsable(wallet().personalAccount?.cuentaEstadoOrvel)),
  )
  if (answer.kind === 'answer') return goOn(page)
  if (answer.kind === 'lost') {
    return tellUnknown(answer, {
      whether: 'tu cuenta quedó reactivada',
      next: 'Toca “Reactivar cuenta” otra vez.',
    })
  }
  if (!isSignedOutOrCancelled(answer)) await showTransactionFailed(answer.message, 'Reintentar', 'reactiveAccount')
}
