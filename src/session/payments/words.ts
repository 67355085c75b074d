import {pesos as asPesos} from '@/values/thousands'
import {isForAttendant, type PaymentMethod} from '../paymentMethods/paymentMethods'

/** Describes the user's choice for later messages about the payment: "$5.000, propina $500, con Visa ****4417". */
export const paymentInWords = (pesos: number, ...parts: (string | false | undefined)[]) =>
  [asPesos(pesos), ...parts].filter(Boolean).join(', ')

export function withMethod(method: PaymentMethod): string {
  const {kind, name, lastDigits} = method
  if (isForAttendant(method)) return 'al atendedor'
  return kind === 'wallet' || !lastDigits ? `con ${name}` : `con ${name} ****${lastDigits}`
}
