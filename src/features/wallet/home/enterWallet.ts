import {showAlert} from '../../../design/dialogs'
import {closeRoute} from '../../../design/navigation'
import {PendingWalletAction} from '../../../session/links'
import {wallet} from '../WalletStore'

/** Fills the home that has just been opened, and does what the person came for. */
export async function enterWallet(): Promise<void> {
  const outcome = await wallet().refresh({showErrorDialog: true})
  if (outcome === 'refused') {
    await showAlert({
      kind: 'error',
      title: 'Ups! Tuvimos un problema',
      message: '😕  ¡Lo sentimos! Ha ocurrido un error al entrar a Orvel Pay',
      primaryLabel: 'Aceptar',
    })
  }
  if (outcome === 'ready') await PendingWalletAction().run()
  else closeRoute()
}
