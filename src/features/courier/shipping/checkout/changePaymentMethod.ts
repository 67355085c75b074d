import {showMessage} from '@/design/dialogs'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {pickPaymentMethod} from '@/features/payments'
import {type ShipmentCheckout} from './ShipmentCheckout'

export const tellWalletIsClosed = () =>
  showMessage({message: 'Tu sesión de Orvel Pay no esta activa', primaryLabel: 'Entendido'})

/** Returns `false` when the wallet can't pay from this phone, after telling the user. */
export async function choosePaymentMethod(checkout: ShipmentCheckout, method: PaymentMethod): Promise<boolean> {
  const isChosen = await checkout.choose(method)
  if (!isChosen) await tellWalletIsClosed()
  return isChosen
}

/** Offers the payment methods until the user chooses one that can pay, or closes the sheet. */
export async function changePaymentMethod(checkout: ShipmentCheckout): Promise<void> {
  const method = await pickPaymentMethod({
    title: 'Métodos de pago',
    chosen: checkout.method,
    payee: 'courier',
  })
  if (method && !(await choosePaymentMethod(checkout, method))) await changePaymentMethod(checkout)
}
