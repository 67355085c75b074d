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

/** How many requests for money wait for the person's answer; nothing as long as nobody knows. */
export const pendingPayments = () => walletMessages().value?.pagosPendientes.length

/** What is said where they could not be loaded. */
export const messagesFailure = {
  picture: 'alert_error_transparent.svg',
  title: 'No fue posible mostrar la información',
  text: 'Vuelve a intentarlo más tarde',
}

/** Somebody else may have paid, charged or refused something while the person is in their wallet. */
export const afterWalletNews = hook()

afterMailboxNews.add(async () => {
  // Nobody is asked for their PIN because of that.
  if (!isOpen('/orvelpay') || !(await getPinSavedLocally())) return
  void walletMessages().load()
  void wallet().refresh()
  void afterWalletNews.run()
})
