import {showMessage} from '@/design/dialogs'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {pickPaymentMethod} from '@/features/payments'
import {type ShipmentCheckout} from './ShipmentCheckout'

export const tellWalletIsClosed = () =>
  showMessage({message: 'Tu sesión de Orvel Pay no esta activa', primaryLabel: 'Entendido'})

/** False when the wallet cannot pay from this phone, of which the person has been told. */
export async function choosePaymentMethod(checkout: ShipmentCheckout, method: PaymentMethod): Promise<boolean> {
  const isChosen = await checkout.choose(method)
  if (!isChosen) await tellWalletIsClosed()
  return isChosen
}

/** The sheet of ways to pay, until one has been chosen that can pay. */
export async function changePaymentMethod(checkout: ShipmentCheckout): Promise<void> {
  const method = await pickPaymentMethod({
    title: 'Métodos de pago',
    chosen: checkout.method,
    payee: 'courier',
  })
  if (method && !(await choosePaymentMethod(checkout, method))) await changePaymentMethod(checkout)
}
