import {showAlert} from '@/design/dialogs'
import {closeRoute, currentPageName, isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {tellFailure} from '@/network/change'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {PendingWalletAction} from '@/session/links'
import {accountStateContentFor, isUsable} from '../accountStates/accountStates'
import {leaveClosedWallet} from '../accountStates/leaveClosedWallet'
import {walletMessages} from '../charges/messages/MessagesStore'
import {openWallet} from '../openWallet'
import {isWalletReady} from '../payment/authoriseWalletPayment'
import {logWalletView} from '../walletEvents'
import {wallet, type WalletRefresh} from '../WalletStore'
import {runHomePrompts} from './homePrompts'
import {isAtHome} from './isAtHome'

/** Fills the home that has just been opened, and does what the person came for. */
export async function enterWallet(): Promise<void> {
  if (!(await isWalletReady())) {
    closeRoute()
    return openWallet()
  }
  wallet().chooseTopUpCard(undefined)
  const outcome = await reloadWalletHome()
  // Who does not give the PIN sees nothing, not even what was known before.
  if (outcome === 'cancelled' && isAtHome()) closeRoute()
}

/** What the wallet wants of whoever is there, and what they came for. */
async function attendAtHome(): Promise<void> {
  logHomeView()
  const terms = wallet().home?.usuario.actualizacionTerminosCondiciones
  // Terms may wait only if the wallet says so.
  if (terms?.requiereActualizar && terms.modalBloqueante !== false) {
    // What the person came for waits until they have accepted.
    if (!isOpen('/orvelpay/terminos')) openRoute('/orvelpay/terminos')
    return
  }
  await PendingWalletAction().run()
  await runHomePrompts()
}

/** Brings the home up to date, as after everything that has moved money; leads away from one that can't be used. */
export async function reloadWalletHome(): Promise<WalletRefresh | 'unusable'> {
  // What is known says itself how old it is.
  const isFirst = !wallet().home
  const outcome = await wallet().refresh()
  // Not before: messages that find the session closed send for this.
  if (outcome === 'ready') void walletMessages().load()
  // The person has left before the answer came, or does something else: nothing of the wallet comes over that.
  if (!isOpen('/orvelpay') || !currentPageName()?.startsWith('/orvelpay')) return outcome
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

export function logHomeView() {
  firebaseGenericTag('screen_view', {
    screen_name: 'Orvel Pay - Home',
    screen_class: '/oPayGen_home',
    id_equipo: getDeviceId(),
  })
  logWalletView(130, 'home', 'Home')
}
