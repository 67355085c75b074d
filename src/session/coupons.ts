import {parseDate} from '@/values/dates'
import type {CouponState} from '@/values/enumerations'
import {timeInZone} from '@/values/zonedTime'
import type {Coupon} from './userData'

/** A coupon that nobody can date stays out of use. */
export function couponStateOf({Estado, FechaExpiracion}: Pick<Coupon, 'Estado' | 'FechaExpiracion'>): CouponState {
  if (Estado === 'AJUSTADO') return 'used'
  return isOver(FechaExpiracion) ? 'expired' : 'available'
}

const day = 24 * 60 * 60 * 1000

/** It ends in Chile's time, from which the phone's is never as much as a day away. */
function isOver(end: string, now = Date.now()): boolean {
  const inPhonesTime = parseDate(end)?.getTime() ?? 0
  if (Math.abs(inPhonesTime - now) > day) return inPhonesTime < now
  return end.replace(' ', 'T') <= timeInZone(now, 'America/Santiago')
}
