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

/** Returns the part of the input that a RUT field accepts: digits, punctuation and a final "K". */
export const typedRut = (text: string) => /^[\d.-]+k?/i.exec(text)?.[0] ?? ''

/** Like `typedRut`, but returns `undefined` when a "K" would cut off the text behind the cursor. */
function keptRut(text: string, behind: string): string | undefined {
  const rut = typedRut(text)
  return rut.endsWith(behind) ? rut : undefined
}

/**
 * Returns the RUT in pasted text: "12.345.678-5" for "Ana Soto, RUT 12.345.678-5". Part of a RUT is only accepted
 * alone. Returns `undefined` for any other text.
 */
export function pastedRut(text: string): string | undefined {
  const plain = text.replace(/[‐-―−]/g, '-')
  const ruts = plain.match(/\d{1,2}(?:[.,\s]?\d{3}){2}\s?-?\s?[\dk]\b/gi) ?? []
  const isRut = (found: string) => isValidRut(found.replace(/[^\dk]/gi, ''))
  return ruts.find(isRut) ?? ruts[0] ?? (/^[\d.\s-]+k?\s*$/i.test(plain) ? plain : undefined)
}

/** The rules of a text field for a RUT. */
export const rutRules = {allowed: /[\d.k-]/i, readPasted: pastedRut, keep: keptRut}
