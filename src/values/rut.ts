import {withLatinDigits} from './digits'

/** Returns a RUT in the form in which it is sent and stored: digits and the check character. */
export const stripRutPunctuation = (text: string) => text.replace(/[.-]/g, '')

/** Returns "12.345.678-5" for "123456785". Shorter texts stay unchanged, because the user is still typing them. */
export function formatRut(text: string): string {
  if (text.length < 8) return text
  const rut = stripRutPunctuation(text)
  return rut && `${rut.slice(0, -1).replace(/\B(?=(.{3})+$)/g, '.')}-${rut.slice(-1)}`
}

/** Expects a RUT without punctuation. */
export function isValidRut(rut: string): boolean {
  if (!/^\d{7,}[\dk]$/i.test(rut)) return false
  const digits = Array.from(rut.slice(0, -1), Number).reverse()
  const sum = digits.reduce((total, digit, index) => total + digit * (2 + (index % 6)), 0)
  return sum > 0 && rut.slice(-1).toUpperCase() === '0K987654321'[sum % 11]
}

/**
 * Returns the part of the input that a RUT field accepts: digits, punctuation and a final "K". Spaces of a pasted RUT
 * are dropped.
 */
export const typedRut = (text: string) => /^[0-9.-]+[kK]?/.exec(withLatinDigits(text).replace(/\s/g, ''))?.[0] ?? ''

/** Like `typedRut`, but returns `undefined` when an invalid character would cut off the text behind the cursor. */
export function keptRut(text: string, behind: string): string | undefined {
  const rut = typedRut(text)
  return rut.endsWith(behind) ? rut : undefined
}
