import {withLatinDigits} from './digits'

/** Returns "+56 9 1111 1111" for 56911111111. Any number that is not a Chilean mobile number only gets a plus sign. */
export const formatPhone = (phone: number | string) =>
  `+${phone}`.replace('++', '+').replace(/^\+569(\d{4})(\d{4})$/, '+56 9 $1 $2')

/**
 * Returns the digits of a Chilean number as it was typed or pasted: "9 1111 1111", "+56 9 1111 1111". A number pasted
 * with its plus sign replaces the text before it. Returns `undefined` for a number of another country.
 */
export function phoneDigits(text: string): string | undefined {
  const [before, ...international] = withLatinDigits(text)
    .replace(/^\D*00/, '+')
    .split('+')
  const digits = (international.at(-1) ?? before!).replace(/\D/g, '').replace(/^0+/, '')
  // A number that begins with 56 and lacks its 9 keeps all its digits.
  const national = digits.replace(/^560*(?=9|\d{8})/, '')
  if (!international.length) return national
  // Address books also contain "+9 1111 1111". Fewer digits are still being typed.
  const isForeign = national === digits && digits.length > 8 && !/^9\d{8}$/.test(digits)
  return isForeign ? undefined : national.slice(0, 9)
}

/** Returns at most nine digits, the length of a Chilean number. */
export const typedPhone = (text: string): string => phoneDigits(text)?.slice(0, 9) ?? ''

/**
 * Returns the number in the form of the back end, 56911111111, or an empty text unless it is a complete mobile number.
 */
export function wholePhone(text: string): string {
  const digits = typedPhone(text)
  return /^9\d{8}$/.test(digits) ? `56${digits}` : ''
}
