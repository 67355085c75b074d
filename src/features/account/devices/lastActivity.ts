import {formatDate} from '@/values/dates'
import type {LinkedSession} from './devicesApi'

export function lastActivity({ultimaSesion}: LinkedSession): string {
  if (ultimaSesion === undefined) return ''
  const time = new Date(ultimaSesion * 1000)
  // Some numbers lie outside the range of dates.
  return Number.isNaN(time.getTime()) ? '' : `Última actividad el ${formatDate(time)}`
}
