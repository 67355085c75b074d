import {withLatinDigits} from './digits'

/** 56911111111 as people write it: "+56 9 1111 1111". What is no mobile number of Chile only gets its plus. */
export const formatPhone = (phone: number | string) =>
  `+${phone}`.replace('++', '+').replace(/^\+569(\d{4})(\d{4})$/, '+56 9 $1 $2')

/**
 * The digits of a number of Chile, as people type or paste it: "9 1111 1111", "+56 9 1111 1111". What is pasted with its
 * plus takes the place of what stood before it. Nothing for a number of another country.
 */
export function phoneDigits(text: string): string | undefined {
  const [before, ...international] = withLatinDigits(text)
    .replace(/^\s*00/, '+')
    .split('+')
  const digits = (international.at(-1) ?? before!).replace(/\D/g, '').replace(/^0+/, '')
  const national = digits.replace(/^56(?=\d)/, '')
  if (!international.length) return national
  return national === digits ? undefined : national.slice(0, 9)
}

/** No more than the nine that they have. */
export const typedPhone = (text: string): string => phoneDigits(text)?.slice(0, 9) ?? ''

/** The same as other features and the back end write it, 56911111111; empty as long as it is no whole mobile number. */
export function wholePhone(text: string): string {
  const digits = typedPhone(text)
  return /^9\d{8}$/.test(digits) ? `56${digits}` : ''
}
