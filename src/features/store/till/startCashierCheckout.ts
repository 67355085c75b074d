import {showMessage} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import type {PageHandle} from '@/design/pageHandle'
import {pause} from '@/values/pause'
import type {CashierPaymentMessage} from './cashierMessage'
import {CashierCheckoutController, till} from './CashierCheckoutController'
import {logTillCheckout} from './tillEvents'

/**
 * The sale is closed: the person sees all of it for a moment, and then what they have to pay, as soon as they look at the
 * till's page again. False when nobody could tell what that is, and they have given up for now.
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
    till().openCheckout(checkout)
    openRoute('/tindra/caja/compra')
    logTillCheckout(tillCode, checkout.coupons.length)
    return true
  }
  const choice = await showMessage({
    message: '😕 Lo sentimos, ha ocurrido un error, por favor revisa tu conexión',
    primaryLabel: 'Reintentar',
    secondaryLabel: 'Cerrar',
  })
  return choice === 'primary' && startCashierCheckout(message, tillCode, list)
}
