import {withLatinDigits} from './digits'

/** A RUT as it is sent and stored: digits and the check character. */
export const stripRutPunctuation = (text: string) => text.replace(/[.-]/g, '')

/** "123456785" as people write it: "12.345.678-5". Shorter texts are still being typed and stay as they are. */
export function formatRut(text: string): string {
  if (text.length < 8) return text
  const rut = stripRutPunctuation(text)
  return rut && `${rut.slice(0, -1).replace(/\B(?=(.{3})+$)/g, '.')}-${rut.slice(-1)}`
}

/** Takes a RUT without punctuation. */
export function isValidRut(rut: string): boolean {
  if (!/^\d{7,}[\dk]$/i.test(rut)) return false
  const digits = Array.from(rut.slice(0, -1), Number).reverse()
  const sum = digits.reduce((total, digit, index) => total + digit * (2 + (index % 6)), 0)
  return sum > 0 && rut.slice(-1).toUpperCase() === '0K987654321'[sum % 11]
}

/** What a RUT field lets in: digits and punctuation, and one "K" at the end. A copied one may bring blanks along. */
export const typedRut = (text: string) => /^[0-9.-]+[kK]?/.exec(withLatinDigits(text).replace(/\s/g, ''))?.[0] ?? ''

/** The same in a field; nothing where a wrong letter would take away what stands behind it. */
export function keptRut(text: string, behind: string): string | undefined {
  const rut = typedRut(text)
  return rut.endsWith(behind) ? rut : undefined
}
