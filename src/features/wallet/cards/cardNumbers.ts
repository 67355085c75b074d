import {months} from '@/values/dates'
import {capitaliseWords} from '@/values/words'

/** Formats a card number in groups of four, with zeros for unknown digits. */
export function formatCardNumber(number: string, lastFour: string): string {
  return number.length < 16 ? `0000 0000 0000 ${lastFour}` : number.replace(/(.{4})(?=.)/g, '$1 ')
}

/** "2903" as "03/29". */
export const formatExpiryShort = (expiry: string) =>
  expiry.length === 4 ? `${expiry.slice(2)}/${expiry.slice(0, 2)}` : '00/00'

/** "2903" as "Marzo del 2029". */
export function formatExpiryLong(expiry: string): string {
  if (expiry.length < 2) return 'Enero 2030'
  const month = Number(expiry.slice(2) || NaN)
  const year = Number(`20${expiry.slice(0, 2)}`)
  const name = months[Math.min(Number.isNaN(month) ? 12 : month, 12) - 1] ?? ''
  return `${capitaliseWords(name)} del ${Number.isNaN(year) ? 2030 : year}`
}
