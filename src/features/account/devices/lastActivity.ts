import {formatDate} from '@/values/dates'
import type {LinkedSession} from './devicesApi'

export function lastActivity({ultimaSesion}: LinkedSession): string {
  if (ultimaSesion === undefined) return ''
  const time = new Date(ultimaSesion * 1000)
  // The back end's number may be out of range for a date.
  return Number.isNaN(time.getTime()) ? '' : `Última actividad el ${formatDate(time)}`
}
