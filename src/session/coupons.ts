import {hasTimeZone, parseDate} from '@/values/dates'
import type {CouponState} from '@/values/enumerations'
import {timeInZone} from '@/values/zonedTime'
import type {Coupon} from './userData'

/** Returns the state of a coupon. One without a valid date counts as expired. */
export function couponStateOf({Estado, FechaExpiracion}: Pick<Coupon, 'Estado' | 'FechaExpiracion'>): CouponState {
  if (Estado === 'AJUSTADO') return 'used'
  return isOver(FechaExpiracion) ? 'expired' : 'available'
}

const day = 24 * 60 * 60 * 1000

function isOver(end: string, now = Date.now()): boolean {
  const inPhonesTime = parseDate(end)?.getTime() ?? 0
  // Chile's time differs from the phone's by less than a day.
  if (hasTimeZone(end) || Math.abs(inPhonesTime - now) > day) return inPhonesTime < now
  return end.replace(' ', 'T') <= timeInZone(now, 'America/Santiago')
}
