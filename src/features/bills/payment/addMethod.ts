import {replaceRoute} from '@/design/navigation'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {enrolCard} from '@/features/payments'
import {tagBillsButton} from '../billEvents'
import {checkout} from './CheckoutStore'

/** Enrols a card from the checkout's sheet and returns it, so that it gets selected. */
export function addCard(): Promise<PaymentMethod | undefined> {
  const added = enrolCard()
  tagBillsButton('pagCueTx', 'pagCue_agregar_MP_CO')
  return added
}

/** Enrols the user's first payment method and opens the checkout with it. */
export async function addFirstCard(): Promise<void> {
  const added = await enrolCard()
  if (!added) return
  checkout().selectMethod(added)
  replaceRoute('/cuentas/pago')
}
