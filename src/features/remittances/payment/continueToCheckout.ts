/*
 * Decides where a chosen recipient goes next: wallet activation, the simulator or the checkout. An
 * inactive wallet is dealt with first, and then a price that is missing or belongs to another
 * destination; both detours carry the recipient along. The checkout opens only after the price has
 * been refreshed and the payment methods have been requested, so it starts with a current
 * simulation.
 */
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {replaceRoute} from '@/design/navigation'
import {remittancesLogScreenView} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {walletMethod} from '@/session/paymentMethods/paymentMethods'
import {showRemittancesMessage} from '../MessagePage'
import {destinationKey, type Recipient} from '../remittanceRecords'
import {isWalletActive, remittances} from '../RemittancesStore'
import type {SendMoneyState} from '../simulator/SendMoneyState'

/** Opens the checkout for the present price and a recipient. Replaces the page that led here. */
export async function continueToCheckout(recipient: Recipient, money: SendMoneyState): Promise<void> {
  if (!isWalletActive()) {
    remittancesLogScreenView(315, '/remActOPBlo', 'Remesas Activa Orvel Pay bloqueante')
    return replaceRoute('/remesas/activar-orvel-pay', {recipient})
  }
  const {quote, option: askedFor} = money
  const option = remittances().optionOf(recipient)
  if (!option) return
  // A price holds for one destination only. With a quote for Peru and a recipient in Colombia the
  // keys differ, so the recipient's option is selected and the simulator opens to get a new price.
  if (quote.kind !== 'completed' || !askedFor || destinationKey(askedFor) !== destinationKey(option)) {
    money.selectDestination(option)
    return replaceRoute('/remesas/simulador', {recipient})
  }
  const priced = await fetchOnPage(money.freshenQuote, 'Detalle de compra')
  if (!priced?.answer || !(await loadCheckoutPaymentMethods())) return
  remittancesLogScreenView(323, '/remSim_checkout', 'Remesas simulación checkout', 'remTrx')
  replaceRoute('/remesas/pago', {simulation: priced.answer, recipient, option})
}

/** Returns the wallet, the only payment method for transfers. */
export const transferMethod = () => walletMethod(userDataState.current.formasDePago)

/** Returns `false` when the user has left the page meanwhile. */
export async function loadCheckoutPaymentMethods(): Promise<boolean> {
  const fetched = await fetchOnPage(fetchPaymentMethods, 'Detalle de compra')
  // A failed load shows a message but still counts as `true`; callers that need a wallet have to
  // check `transferMethod` afterwards.
  if (fetched && !fetched.answer) {
    await showRemittancesMessage('Hubo un error al cargar tus medios de pago, por favor vuelve a intentarlo')
  }
  return !!fetched
}
