import {showAlert} from '../../../design/dialogs'
import {closeRoute, openRoute, replaceRoute} from '../../../design/navigation'
import {firebaseGenericTag} from '../../../platform/analytics'
import {getDeviceId} from '../../../platform/device'
import {PendingWalletAction} from '../../../session/links'
import {accountStateContentFor, isUsable} from '../accountStates/accountStates'
import {logWalletView} from '../walletEvents'
import {wallet} from '../WalletStore'
import {runHomePrompts} from './homePrompts'

/** Fills the home that has just been opened, and does what the person came for. */
export async function enterWallet(): Promise<void> {
  if (!(await fill())) return
  const terms = wallet().home?.usuario.actualizacionTerminosCondiciones
  // What the person came for waits until they have accepted.
  if (terms?.requiereActualizar && terms.modalBloqueante) return openRoute('/orvelpay/terminos')
  await PendingWalletAction().run()
  await runHomePrompts()
}

/** The same for a home that is pulled down. */
export const reloadWalletHome = () => fill()

async function fill(): Promise<boolean> {
  const outcome = await wallet().refresh({showErrorDialog: true})
  if (outcome === 'refused') {
    await showAlert({
      kind: 'error',
      title: 'Ups! Tuvimos un problema',
      message: '😕  ¡Lo sentimos! Ha ocurrido un error al entrar a Orvel Pay',
      primaryLabel: 'Aceptar',
    })
  }
  const {home, personalAccount} = wallet()
  if (!home) {
    closeRoute()
    return false
  }
  if (personalAccount && !isUsable(personalAccount.cuentaEstadoOrvel)) {
    replaceRoute('/orvelpay/estado', accountStateContentFor(personalAccount.cuentaEstadoOrvel))
    return false
  }
  return outcome === 'ready'
}

export function logHomeView() {
  firebaseGenericTag('screen_view', {
    screen_name: 'Orvel Pay - Home',
    screen_class: '/oPayGen_home',
    id_equipo: getDeviceId(),
  })
  logWalletView(130, 'home', 'Home')
}
