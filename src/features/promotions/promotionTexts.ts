import type {Promotion} from '@/session/userData'
import {formatDateAtTime} from '@/values/dates'

/** Returns an empty text when a date is missing: the page opens without it. */
export function validityText({FechaCreacion = '', FechaExpiracion = ''}: Promotion): string {
  try {
    return `Promoción válida desde el ${formatDateAtTime(FechaCreacion)} hasta el ${formatDateAtTime(FechaExpiracion)}`
  } catch {
    return ''
  }
}
