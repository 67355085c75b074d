import {showUnexpectedError} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {wallet} from '../../WalletStore'
import {openTransferTopUpSheet} from './openTransferTopUpSheet'

export const canTopUpByCard = () => userDataState.current.formasDePago.some(({kind}) => kind === 'oneclick')

/** For who needs more money for what they are about to pay: they come back to it. */
export async function topUpOnTheWay(): Promise<unknown> {
  // Whoever has not been in their wallet yet since the app was opened: nobody knows its account.
  const {told} = wallet()
  const fetched = await fetchOnPage(told.need, 'Abonar saldo')
  if (!fetched) return undefined
  if (!fetched.answer) return told.reason === 'cancelled' ? undefined : showUnexpectedError()
  return canTopUpByCard() ? openRoute('/orvelpay/abono/tarjeta', {isForCheckout: true}) : openTransferTopUpSheet()
}
