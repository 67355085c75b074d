import {showAlert} from '@/design/dialogs'
import {isOpen, openOver, openRoute, returnToRoute} from '@/design/navigation'
import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {PendingWalletAction} from '@/session/links'
import {hearOfIdentityCheck, isWalletSessionStored} from '@/session/keys/walletSession'
import {getSavedPinOrRequest, notVerified} from '@/features/pin'
import {noteNeed} from './walletNeed'

/** For who has to show who they are before anything else. */
export function wayIn() {
  const {estadoBilletera} = userDataState.current.usuario
  if (estadoBilletera === 'none') return '/orvelpay/inscripcion'
  return estadoBilletera === 'withoutPin' ? '/orvelpay/inscripcion/pin' : '/orvelpay/inactiva'
}

/**
 * The door of the wallet, from wherever in the app: it is one step back from there. Who has none yet, or has to show who they
 * are, gets there too.
 */
export function openWallet(): Promise<void> {
  noteNeed()
  return openOver(enterWallet)
}

/** For who needs a wallet to go on with something: once it is open they come back to that, and `goOn` follows. */
export function openWalletFor(goOn: () => unknown = () => {}): Promise<void> {
  noteNeed(goOn)
  return openOver(enterWallet)
}

/** Whether the wallet still looks at the person's pictures. Who was not there when it refused them hears so now. */
export async function isIdentityBeingChecked(): Promise<boolean> {
  const news = await hearOfIdentityCheck()
  if (typeof news !== 'object') return news === 'running'
  const message = news.message || notVerified.message
  await showAlert({kind: 'error', title: 'No pudimos validar tu identidad', message, primaryLabel: 'Entendido'})
  return false
}

async function enterWallet(): Promise<void> {
  firebaseGenericTag('billetera_desde_home', {tipo_fidelidad: userDataState.loyaltyName})
  FBAppEvents.tagEvent('oPayHome_vista')
  const isBeingChecked = await isIdentityBeingChecked()
  const {estadoBilletera} = userDataState.current.usuario
  if (estadoBilletera === 'none' || !(await isWalletSessionStored())) {
    return openRoute(isBeingChecked ? '/orvelpay/validando' : wayIn())
  }
  // The PIN comes first: who does not give it stays where they are, and has given up what they came for.
  const {pinStatus} = await getSavedPinOrRequest()
  if (pinStatus === 'valid') openRoute('/orvelpay')
  else if (pinStatus === 'cancel') PendingWalletAction().clear()
}

/**
 * Does something inside the wallet: at once where it is open, otherwise as soon as its home has been loaded, and in any
 * case only once terms that block it are accepted.
 */
export function openInWallet(action: () => unknown): unknown {
  const isBlocked = isOpen('/orvelpay/terminos')
  if (isOpen('/orvelpay') && !isBlocked) return action()
  PendingWalletAction().hold(action)
  return isBlocked ? returnToRoute('/orvelpay/terminos') : openWallet()
}

/** Whatever lies over it is closed; save for terms that have to be accepted first. */
export function returnToWallet(): unknown {
  if (isOpen('/orvelpay/terminos')) return returnToRoute('/orvelpay/terminos')
  return isOpen('/orvelpay') ? returnToRoute('/orvelpay') : openWallet()
}
