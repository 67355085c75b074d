import {canPay, canWalletPay, type Payee, type PaymentMethod} from '@/session/payments/paymentMethods'

/** Why a way to pay can't be chosen, in two words. Who names no payee takes whatever can pay at all. */
export function refusalOf(method: PaymentMethod, payee?: Payee): string | undefined {
  const isGood = payee ? canPay(payee, method) : method.kind !== 'wallet' || canWalletPay()
  return isGood ? undefined : 'No disponible'
}
