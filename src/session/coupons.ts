import {parseDate} from '../values/dates'
import type {CouponState} from '../values/enumerations'
import type {Coupon} from './userData'

/** A coupon that nobody can date stays out of use. */
export function couponStateOf({Estado, FechaExpiracion}: Pick<Coupon, 'Estado' | 'FechaExpiracion'>): CouponState {
  if (Estado === 'AJUSTADO') return 'used'
  return (parseDate(FechaExpiracion)?.getTime() ?? 0) > Date.now() ? 'available' : 'expired'
}
