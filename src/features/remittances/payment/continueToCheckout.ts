import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {replaceRoute} from '@/design/navigation'
import {remittancesLogScreenView} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {walletMethod} from '@/session/payments/paymentMethods'
import {showRemittancesMessage} from '../MessagePage'
import {destinationKey, type Recipient} from '../remittanceRecords'
import {isWalletActive, remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

/** From a price and somebody who gets the money to paying it, in the place of the page that led here. */
export async function continueToCheckout(recipient: Recipient): Promise<void> {
  if (!isWalletActive()) {
    remittancesLogScreenView(315, '/remActOPBlo', 'Remesas Activa Orvel Pay bloqueante')
    return replaceRoute('/remesas/activar-orvel-pay', {recipient})
  }
  const {quote, option: askedFor, selectDestination} = sendMoney()
  const option = remittances().optionOf(recipient)
  if (!option) return
  remittances().selectRecipient(recipient)
  // Another transfer, opened over this one by a link, may have changed what was asked for.
  if (quote.kind !== 'completed' || !askedFor || destinationKey(askedFor) !== destinationKey(option)) {
    selectDestination(option)
    return replaceRoute('/remesas/simulador')
  }
  const priced = await fetchOnPage(() => sendMoney().freshen(quote.simulation), 'Detalle de compra')
  if (!priced || !(await loadCheckoutPaymentMethods())) return
  remittancesLogScreenView(323, '/remSim_checkout', 'Remesas simulación checkout', 'remTrx')
  replaceRoute('/remesas/pago', {simulation: priced.answer, recipient, option})
}

/** Transfers are paid with the wallet: the other ways to pay do not count here. */
export const transferMethod = () => walletMethod(userDataState.current.formasDePago)

/** Whether the person is still there. */
export async function loadCheckoutPaymentMethods(): Promise<boolean> {
  const fetched = await fetchOnPage(fetchPaymentMethods, 'Detalle de compra')
  if (fetched && !fetched.answer) {
    await showRemittancesMessage('Hubo un error al cargar tus medios de pago, por favor vuelve a intentarlo')
  }
  return !!fetched
}
