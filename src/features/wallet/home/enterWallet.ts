import {showAlert} from '@/design/dialogs'
import {closeRoute, currentPageName, isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {tellFailure} from '@/network/change'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {PendingWalletAction} from '@/session/links'
import {accountStateContentFor, isUsable} from '../accountStates/accountStates'
import {leaveClosedWallet} from '../accountStates/leaveClosedWallet'
import {walletMessages} from '../charges/messages/MessagesStore'
import {goOnToWallet} from '../openWallet'
import {isWalletReady} from '../payment/authoriseWalletPayment'
import {logWalletView} from '../walletEvents'
import {wallet, type WalletRefresh} from '../WalletStore'
import {runHomePrompts} from './homePrompts'
import {isAtHome} from './isAtHome'

/** Loads the data of the home that was just opened, and runs the action that waits for it. */
export async function enterWallet(): Promise<void> {
  if (!(await isWalletReady())) {
    closeRoute()
    return goOnToWallet()
  }
  wallet().chooseTopUpCard(undefined)
  const outcome = await reloadWalletHome()
  // Without the PIN the user doesn't see the stored data either.
  if (outcome === 'cancelled' && isAtHome()) closeRoute()
}

/** Shows new terms that block the wallet. Without them, runs the waiting action and then the prompts. */
async function attendAtHome(): Promise<void> {
  logHomeView()
  const terms = wallet().home?.usuario.actualizacionTerminosCondiciones
  // New terms block the wallet unless its data says that they don't.
  if (terms?.requiereActualizar && terms.modalBloqueante !== false) {
    // The waiting action runs after the user has accepted.
    if (!isOpen('/orvelpay/terminos')) openRoute('/orvelpay/terminos')
    return
  }
  await PendingWalletAction().run()
  await runHomePrompts()
}

/** Loads the wallet's data again, and leaves a home that can't be used. */
export async function reloadWalletHome(): Promise<WalletRefresh | 'unusable'> {
  // Later failures need no dialog: `WalletAge` shows how old the data is.
  const isFirst = !wallet().home
  const pending = PendingWalletAction()
  const {action} = pending
  const outcome = await wallet().refresh()
  // Only after a successful response: if the messages find the session closed, they call this function again.
  if (outcome === 'ready') {
    void walletMessages().load()
    void storeLateAccounts()
  }
  // The user has left the wallet or does something else: no page of the wallet may cover that, and the action must not
  // surprise them later.
  const isInWallet = currentPageName()?.startsWith('/orvelpay')
  if (!isInWallet) pending.drop(action)
  if (!isInWallet || !isOpen('/orvelpay')) return outcome
  if (outcome === 'closed') {
    await leaveClosedWallet()
    return 'unusable'
  }
  const {home, personalAccount} = wallet()
  if (personalAccount && !isUsable(personalAccount.cuentaEstadoOrvel)) {
    returnToRoute('/orvelpay')
    replaceRoute('/orvelpay/estado', accountStateContentFor(personalAccount.cuentaEstadoOrvel))
    return 'unusable'
  }
  if (outcome === 'unanswered' && isFirst) await tellFailure({kind: 'lost'})
  if (outcome === 'refused' && isFirst) {
    await showAlert({
      kind: 'error',
      title: 'Ups! Tuvimos un problema',
      message: '😕  ¡Lo sentimos! Ha ocurrido un error al entrar a Orvel Pay',
      primaryLabel: 'Aceptar',
    })
  }
  if (!home && outcome !== 'cancelled' && isAtHome()) closeRoute()
  if (outcome === 'ready') void attendAtHome()
  return outcome
}

/** Stores the new bank accounts of transfers whose end the app has not seen. */
async function storeLateAccounts() {
  try {
    await (await import('../operations/storeLateAccounts')).storeLateAccounts()
  } catch (error) {
    log.debug('[storeLateAccounts] error=> ', error)
  }
}

export function logHomeView() {
  firebaseGenericTag('screen_view', {
    screen_name: 'Orvel Pay - Home',
    screen_class: '/oPayGen_home',
    id_equipo: getDeviceId(),
  })
  logWalletView(130, 'home', 'Home')
}
