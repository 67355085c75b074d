/** All that people's names are written with: Agüero, O'Higgins, María-José. */
const inNames = "a-zA-ZÀ-ÖØ-öø-ž'’\\s-"

/* What fields let in, character by character. */

export const nameLetters = new RegExp(`[${inNames}]`)
/** Words with these signs beside the digits. */
export const wordsWith = (signs: string) => new RegExp(`[0-9${signs}${inNames}]`)
export const plainWords = wordsWith('')
export const addressWords = wordsWith(',.')
/** E-mail addresses too. */
export const plainText = wordsWith('@._')

export const consistsOf = (allowed: RegExp, text: string) =>
  Array.from(text).every(character => allowed.test(character))

/** Small letters only: lower the text first. */
export const isValidEmail = (text: string) => /^[a-z0-9_.+-]+@[a-z0-9-]+\.[a-z0-9-.]{2,15}$/.test(text)

/** Takes a day in the phone's own time. */
export function isAtLeast18YearsOld(birthDate: Date): boolean {
  const today = new Date()
  const latest = new Date(today.getFullYear() - 18, today.getMonth(), today.getDate())
  return new Date(birthDate.getFullYear(), birthDate.getMonth(), birthDate.getDate()) <= latest
}

const isLongEnough = (password: string) => password.length >= 8

/** A new password may be saved once it has been typed twice alike. */
export const passwordsMatch = (password: string, repeated: string) => isLongEnough(password) && password === repeated

/** Two whole passwords that are not the same; while one is still short there is nothing to complain about. */
export const passwordsDiffer = (password: string, repeated: string) =>
  isLongEnough(password) && isLongEnough(repeated) && password !== repeated
