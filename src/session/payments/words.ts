import {pesos as asPesos} from '../../values/thousands'
import type {PaymentMethod} from './paymentMethods'

/** All that somebody has chosen, as they read it should they come back to it: "$5.000, propina $500, con Visa ****4417". */
export const paymentInWords = (pesos: number, ...parts: (string | false | undefined)[]) =>
  [asPesos(pesos), ...parts].filter(Boolean).join(', ')

export const withMethod = ({kind, name, lastDigits}: PaymentMethod) =>
  kind === 'wallet' || !lastDigits ? `con ${name}` : `con ${name} ****${lastDigits}`
