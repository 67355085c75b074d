import {pageInFront} from '@/design/pageHandle'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {enrolCard} from '@/features/payments'
import {tagBillsButton} from '../billEvents'
import type {CheckoutStore} from './CheckoutStore'

/** Enrols a card from the checkout's sheet and returns it, so that it gets selected. */
export function addCard(): Promise<PaymentMethod | undefined> {
  const added = enrolCard()
  tagBillsButton('pagCueTx', 'pagCue_agregar_MP_CO')
  return added
}

/** Enrols the user's first payment method and opens the checkout with it. */
export async function addFirstCard({selectMethod}: CheckoutStore): Promise<void> {
  const page = pageInFront()
  const added = await enrolCard()
  if (!added || !(await page.isBackInFront())) return
  selectMethod(added)
  page.replace('/cuentas/pago')
}
