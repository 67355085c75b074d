import {userDataState} from '@/session/appState'
import {couponStateOf} from '@/session/coupons'
import type {Coupon} from '@/session/userData'
import {formatDate, formatDateEsCl, parseDate} from '@/values/dates'
import type {CouponState} from '@/values/enumerations'
import {capitaliseWords} from '@/values/words'

const byExpiry = (one: Coupon, other: Coupon) => one.FechaExpiracion.localeCompare(other.FechaExpiracion)

/** Returns the user's coupons in this state. Available ones are sorted by their expiry. */
export function couponsIn(state: CouponState): Coupon[] {
  const coupons = userDataState.current.cupones.filter(coupon => couponStateOf(coupon) === state)
  return state === 'available' ? coupons.sort(byExpiry) : coupons
}

const validCoupons = () => couponsIn('available')

/** Returns the available coupons that a company accepts: "TINDRA", "ORVELCOMBUSTIBLE", … */
export const couponsForCompany = (company: string): Coupon[] =>
  validCoupons().filter(({codigoEmpresa_validacion}) => codigoEmpresa_validacion.includes(company))

const expiryIn =
  (pattern: string) =>
  ({FechaExpiracion}: Pick<Coupon, 'FechaExpiracion'>): string => {
    const day = parseDate(FechaExpiracion)
    return day ? capitaliseWords(formatDateEsCl(day, {pattern})) : ''
  }

/** For example "05 Marzo 2026". */
export const formatCouponExpiry = expiryIn('dd MMMM yyyy')
/** "05 Mar 2026", always with three letters for the month. */
export const couponExpiryShortLabel = (coupon: Pick<Coupon, 'FechaExpiracion'>) =>
  formatCouponExpiry(coupon).replace(/(\p{L}{3})\p{L}*/u, '$1')

/** For example "05/03/2026 23:59". */
export function expiryMoment({FechaExpiracion}: Coupon): string {
  const time = parseDate(FechaExpiracion)
  return time ? formatDate(time) : FechaExpiracion
}
