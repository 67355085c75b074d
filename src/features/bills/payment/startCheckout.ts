import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute, replaceRoute} from '@/design/navigation'
import {FirebaseTagEvents} from '@/platform/analytics'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {openWalletFor} from '@/features/wallet'
import {logBillsView} from '../billEvents'
import {showProblem} from '../showProblem'
import type {UserAccount} from '../UserAccount'
import {checkout, CheckoutStore} from './CheckoutStore'

/**
 * Opens the checkout of these accounts. Those that were paid recently are unselected first, on a page that says so and
 * where the user can select them again.
 */
export async function startCheckout(accounts: UserAccount[], {hasBeenTold = false} = {}): Promise<void> {
  if (!accounts.length) return
  const recent = hasBeenTold ? [] : accounts.filter(({isPaidRecently}) => isPaidRecently)
  if (recent.length) {
    for (const account of recent) account.select(false)
    return openRoute('/cuentas/pagadas-recientemente', {accountIds: accounts.map(({userAccountId}) => userAccountId)})
  }

  // Companies may respond to a reload during the request.
  const chosen = accounts.map(account => account.copy())
  const fetched = await fetchOnPage(fetchPaymentMethods, 'Detalle de pago')
  if (!fetched) return
  if (!fetched.answer) return void showProblem()
  const {methods, wallet} = checkout.take(new CheckoutStore(chosen))
  const {cardProcessorAsMethod: takesCards} = servicesPayRemoteSettings
  if (!wallet && !takesCards) {
    openRoute('/cuentas/activar-orvel-pay')
    logBillsView(176, '/pagCueTx_activaOrvelPay', 'Pago de Cuentas - Chekout activa Orvel Pay')
  } else if (!methods.length) {
    openRoute('/cuentas/primer-metodo-de-pago')
    FirebaseTagEvents.logScreenView(273, '/pagCue_agregar_MP', 'Pago de Cuentas - agregar primer MP')
  } else {
    logBillsView(158, '/pagCueTx_chekout', 'Pago de Cuentas - Chekout')
    const open = hasBeenTold ? replaceRoute : openRoute
    open('/cuentas/pago')
  }
}

/** Opens a wallet, and then the checkout of these accounts, which the user could not open without one. */
export const openWalletForCheckout = (accounts: UserAccount[]) =>
  openWalletFor(() => startCheckout(accounts, {hasBeenTold: true}))
