import {isOpen} from '@/design/navigation'
import {Loadable} from '@/design/loading/Loadable'
import {afterMailboxNews} from '@/session/inbox/inbox'
import {perUser} from '@/session/perUser'
import {hook} from '@/values/hook'
import {hasSavedPin} from '@/features/pin'
import {wallet} from '../../WalletStore'
import {fetchMessages} from './messagesApi'

/** Charges and payments between the user and their contacts. */
export const walletMessages = perUser(() => new Loadable(() => fetchMessages()))

/** Returns the number of charges that wait for the user's answer, or `undefined` while it is unknown. */
export const pendingPayments = () => walletMessages().value?.pendingPayments

/** Texts for messages that could not be loaded. */
export const messagesFailure = {
  picture: 'alert_error_transparent.svg',
  title: 'No fue posible mostrar la información',
  text: 'Vuelve a intentarlo más tarde',
}

/** Called when another user may have paid, charged or rejected something while the wallet is open. */
export const afterWalletNews = hook()

afterMailboxNews.add(async () => {
  // Without a saved PIN nothing is loaded, because a notification must not make the app ask for it.
  if (!isOpen('/orvelpay') || !(await hasSavedPin())) return
  void walletMessages().load()
  void wallet().refresh()
  void afterWalletNews.run()
})
