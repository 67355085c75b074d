import type {Promotion} from '@/session/userData'
import {formatDateAtTime} from '@/values/dates'

/** Nothing when the back end sends no dates: a promotion is worth reading without them. */
export function validityText({FechaCreacion = '', FechaExpiracion = ''}: Promotion): string {
  try {
    return `Promoción válida desde el ${formatDateAtTime(FechaCreacion)} hasta el ${formatDateAtTime(FechaExpiracion)}`
  } catch {
    return ''
  }
}
