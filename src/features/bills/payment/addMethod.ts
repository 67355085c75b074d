import {replaceRoute} from '@/design/navigation'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {enrolCard} from '@/features/payments'
import {tagBillsButton} from '../billEvents'
import {checkout} from './CheckoutStore'

/** From the sheet of the checkout: what has been added is chosen. */
export function addCard(): Promise<PaymentMethod | undefined> {
  const added = enrolCard()
  tagBillsButton('pagCueTx', 'pagCue_agregar_MP_CO')
  return added
}

/** Of somebody who had nothing to pay with: on to the checkout. */
export async function addFirstCard(): Promise<void> {
  const added = await enrolCard()
  if (!added) return
  checkout().selectMethod(added)
  replaceRoute('/cuentas/pago')
}
