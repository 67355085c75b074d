import {showMessage} from '@/design/dialogs'
import {currentPageName, openRoute} from '@/design/navigation'
import {pause} from '@/values/pause'
import type {CashierPaymentMessage} from './cashierMessage'
import {CashierCheckoutController, till} from './CashierCheckoutController'
import {logTillCheckout} from './tillEvents'

/** The sale is closed: the person sees all of it for a moment, and then what they have to pay. */
export async function startCashierCheckout(message: CashierPaymentMessage, tillCode: string): Promise<void> {
  await pause(1000)
  // They may have gone elsewhere.
  if (currentPageName() !== '/tindra/caja') return
  const checkout = new CashierCheckoutController(message)
  if (await checkout.sale.ask({isSilent: true})) {
    till().openCheckout(checkout)
    openRoute('/tindra/caja/compra')
    return logTillCheckout(tillCode, checkout.coupons.length)
  }
  const choice = await showMessage({
    message: '😕 Lo sentimos, ha ocurrido un error, por favor revisa tu conexión',
    primaryLabel: 'Reintentar',
    secondaryLabel: 'Cerrar',
  })
  if (choice === 'primary') return startCashierCheckout(message, tillCode)
}
