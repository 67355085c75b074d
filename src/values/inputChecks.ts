/** All characters of people's names: Agüero, O'Higgins, María-José. */
const inNames = "a-zA-ZÀ-ÖØ-öø-ž'’\\s-"

/* The characters that fields accept. Each pattern is tested against one character. */

export const nameLetters = new RegExp(`[${inNames}]`)
/** Letters, digits and these signs. */
export const wordsWith = (signs: string) => new RegExp(`[0-9${signs}${inNames}]`)
export const plainWords = wordsWith('')
export const addressWords = wordsWith(',.')
/** For texts that may contain e-mail addresses. */
export const plainText = wordsWith('@._')

export const consistsOf = (allowed: RegExp, text: string) =>
  Array.from(text).every(character => allowed.test(character))

/** Accepts lower case only: call `toLowerCase()` first. */
export const isValidEmail = (text: string) => /^[a-z0-9_.+-]+@[a-z0-9-]+\.[a-z0-9-.]{2,15}$/.test(text)

/** Expects a date in the phone's time zone. */
export function isAtLeast18YearsOld(birthDate: Date): boolean {
  const today = new Date()
  const latest = new Date(today.getFullYear() - 18, today.getMonth(), today.getDate())
  return new Date(birthDate.getFullYear(), birthDate.getMonth(), birthDate.getDate()) <= latest
}

const isLongEnough = (password: string) => password.length >= 8

/** Whether a new password is long enough and was repeated correctly. */
export const passwordsMatch = (password: string, repeated: string) => isLongEnough(password) && password === repeated

/** Whether two passwords of sufficient length differ. Returns `false` while the user is still typing one of them. */
export const passwordsDiffer = (password: string, repeated: string) =>
  isLongEnough(password) && isLongEnough(repeated) && password !== repeated
