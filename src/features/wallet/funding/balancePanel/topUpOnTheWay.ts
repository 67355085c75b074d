import {showUnexpectedError} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {wallet} from '../../WalletStore'
import {openTransferTopUpSheet} from './openTransferTopUpSheet'

export const canTopUpByCard = () => userDataState.current.formasDePago.some(({kind}) => kind === 'oneclick')

/** Tops up the wallet during a checkout, to which the user returns afterwards. */
export async function topUpOnTheWay(): Promise<unknown> {
  // Loads the wallet's data, which the app does not have until the user has opened the wallet since the app's start.
  const {homeData} = wallet()
  const fetched = await fetchOnPage(homeData.need, 'Abonar saldo')
  if (!fetched) return undefined
  if (!fetched.answer) return homeData.reason === 'cancelled' ? undefined : showUnexpectedError()
  if (!wallet().personalAccount) return showUnexpectedError()
  return canTopUpByCard() ? openRoute('/orvelpay/abono/tarjeta', {isForCheckout: true}) : openTransferTopUpSheet()
}
