import {showAlert} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {isOpen, openOver, openRoute, returnToRoute} from '@/design/navigation'
import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {userDataState} from '@/session/appState'
import {PendingWalletAction} from '@/session/links'
import {forgetPendingSession, isWalletSessionStored, settleIdentityCheck} from '@/session/keys/walletSession'
import {walletAccount} from '@/session/paymentMethods/paymentMethods'
import {walletMeaning} from '@/session/paymentMethods/walletStates'
import {fetchUserRecord} from '@/session/userRecord'
import {getSavedPinOrRequest, whyRejected} from '@/features/pin'
import {noteNeed, returnToNeed} from './walletNeed'

/**
 * Returns the page for a user without a session of the wallet: to open one, to choose a PIN or to recover the account.
 */
export function wayIn() {
  const {estadoBilletera} = userDataState.current.usuario
  if (estadoBilletera === 'none') return '/orvelpay/inscripcion'
  return estadoBilletera === 'withoutPin' ? '/orvelpay/inscripcion/pin' : '/orvelpay/inactiva'
}

/**
 * Opens the wallet on top of any page of the app. Users without a wallet, or without a session on this phone, are led
 * to open or recover one. Drops what has waited for the wallet since an earlier attempt.
 */
export function openWallet(): Promise<void> {
  noteNeed()
  PendingWalletAction().clear()
  return goOnToWallet()
}

/** Opens a wallet that the current page needs. Afterwards the user returns to that page, and `goOn` is called. */
export function openWalletFor(goOn: () => unknown = () => {}): Promise<void> {
  noteNeed(goOn)
  PendingWalletAction().clear()
  return goOnToWallet()
}

/**
 * Opens the wallet, or the next step towards it. Steps that have ended call this, because it keeps what waits for the
 * wallet: an action, or the page that needs it, to which the user returns as soon as the wallet can be used.
 */
export async function goOnToWallet(): Promise<void> {
  if (!(await openOver(unlockWallet))) return
  // The wallet's home says why a blocked account can't be used. Once it can, the user returns to the page that needs it.
  if (isAccountBlocked() || !returnToNeed()) await openOver(() => openRoute('/orvelpay'))
}

/** `canWalletPay` would not do: until the state is loaded again, it ignores a session that has just become active. */
function isAccountBlocked() {
  const {trouble} = walletMeaning(walletAccount().state)
  return trouble === 'blocked' || trouble === 'barred' || trouble === 'closed'
}

/** Tells the user if their identity check was refused meanwhile. Returns whether one is still running. */
export async function followUpIdentityCheck(): Promise<boolean> {
  const check = await settleIdentityCheck()
  if (typeof check !== 'object') return check === 'running'
  void forgetPendingSession()
  // After "Olvidé mi PIN" the old session is still open. Its user would try the new PIN there, and lose attempts.
  const hasOldPin = !!WalletSessionCredentials.walletSessionToken
  await showAlert({
    kind: 'error',
    title: 'No pudimos validar tu identidad',
    message: whyRejected(check) + (hasOldPin ? '\n\nSigue usando el PIN que ya tenías.' : ''),
    primaryLabel: 'Entendido',
  })
  return false
}

/** Returns the page that opens in place of the wallet, or `undefined` when the user only needs their PIN. */
async function findOtherPage() {
  const isBeingChecked = await followUpIdentityCheck()
  const {estadoBilletera} = userDataState.current.usuario
  if (estadoBilletera === 'none' || !(await isWalletSessionStored())) {
    return isBeingChecked ? '/orvelpay/validando' : wayIn()
  }
  // The identity check for the first PIN has passed since the record was loaded.
  if (estadoBilletera === 'withoutPin') await fetchUserRecord()
  return undefined
}

/** Asks for the PIN, or opens the page that the user needs first. Returns whether the wallet can be used now. */
async function unlockWallet(): Promise<boolean> {
  const pending = PendingWalletAction()
  const {action} = pending
  firebaseGenericTag('billetera_desde_home', {tipo_fidelidad: userDataState.loyaltyName})
  FBAppEvents.tagEvent('oPayHome_vista')
  const fetched = await fetchOnPage(findOtherPage, 'Orvel Pay')
  if (fetched?.answer) {
    openRoute(fetched.answer)
    return false
  }
  if (fetched && (await getSavedPinOrRequest()).pinStatus === 'valid') return true
  // A user who leaves, here or at the PIN, stays on their page, and the waiting action is dropped.
  pending.drop(action)
  return false
}

/**
 * Runs an action inside the wallet: at once when it is open, otherwise as soon as its home is loaded. Terms that block
 * the wallet have to be accepted first.
 */
export function openInWallet(action: () => unknown): unknown {
  const isBlocked = isOpen('/orvelpay/terminos')
  if (isOpen('/orvelpay') && !isBlocked) {
    // The home may still be loading for an earlier action, whose page would then open over this one.
    PendingWalletAction().clear()
    return action()
  }
  noteNeed()
  PendingWalletAction().hold(action)
  return isBlocked ? returnToRoute('/orvelpay/terminos') : goOnToWallet()
}

/** Returns to the wallet's home, or to the terms that have to be accepted first. */
export function returnToWallet(): unknown {
  if (isOpen('/orvelpay/terminos')) return returnToRoute('/orvelpay/terminos')
  return isOpen('/orvelpay') ? returnToRoute('/orvelpay') : openWallet()
}
