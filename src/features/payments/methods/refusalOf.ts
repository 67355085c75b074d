import {canPay, canWalletPay, type Payee, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'

/** Returns in two words why a method can't be chosen. Without a payee only its own state counts. */
export function refusalOf(method: PaymentMethod, payee?: Payee): string | undefined {
  const isGood = payee ? canPay(payee, method) : method.kind !== 'wallet' || canWalletPay()
  return isGood ? undefined : 'No disponible'
}
