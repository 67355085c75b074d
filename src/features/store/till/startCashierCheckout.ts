import {showMessage} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import type {PageHandle} from '@/design/pageHandle'
import {pause} from '@/values/pause'
import {couponsForCompany} from '@/features/loyalty'
import type {CashierPaymentMessage} from './cashierMessage'
import {CashierCheckoutController} from './CashierCheckoutController'
import {logTillCheckout} from './tillEvents'

/**
 * Opens the checkout of a closed sale after a moment, in which the user sees all products, and only while the till's
 * page is in front. Returns `false` when the price could not be loaded and the user does not want to retry.
 */
export async function startCashierCheckout(
  message: CashierPaymentMessage,
  tillCode: string,
  list: PageHandle,
): Promise<boolean> {
  await pause(1000)
  if (!(await list.isBackInFront())) return true
  const checkout = new CashierCheckoutController(message)
  const price = await checkout.sale.fetch()
  if (!(await list.isBackInFront())) return true
  if (price?.kind === 'answer') {
    openRoute('/tindra/caja/compra', {checkout})
    logTillCheckout(tillCode, couponsForCompany(message.codigoEmpresa).length)
    return true
  }
  const choice = await showMessage({
    message: '😕 Lo sentimos, ha ocurrido un error, por favor revisa tu conexión',
    primaryLabel: 'Reintentar',
    secondaryLabel: 'Cerrar',
  })
  return choice === 'primary' && startCashierCheckout(message, tillCode, list)
}
