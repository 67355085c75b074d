import {isOpen} from '@/design/navigation'
import {Loadable} from '@/design/loading/Loadable'
import {afterMailboxNews} from '@/session/inbox/inbox'
import {perUser} from '@/session/perUser'
import {hook} from '@/values/hook'
import {getPinSavedLocally} from '@/features/pin'
import {wallet} from '../../WalletStore'
import {fetchMessages} from './messagesApi'

/** Charges and payments between people. */
export const walletMessages = perUser(() => new Loadable(() => fetchMessages()))

/** Returns the number of charges that wait for the user's answer, or `undefined` while it is unknown. */
export const pendingPayments = () => walletMessages().value?.pagosPendientes.length

/** Texts for messages that could not be loaded. */
export const messagesFailure = {
  picture: 'alert_error_transparent.svg',
  title: 'No fue posible mostrar la información',
  text: 'Vuelve a intentarlo más tarde',
}

/** Runs when another user may have paid, charged or rejected something while this one is in the wallet. */
export const afterWalletNews = hook()

afterMailboxNews.add(async () => {
  // A notification does not ask for the PIN.
  if (!isOpen('/orvelpay') || !(await getPinSavedLocally())) return
  void walletMessages().load()
  void wallet().refresh()
  void afterWalletNews.run()
})
