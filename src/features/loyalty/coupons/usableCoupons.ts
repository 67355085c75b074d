import {userDataState} from '../../../session/appState'
import type {Coupon} from '../../../session/userData'
import {formatDateEsCl, parseDate} from '../../../values/dates'

const usedUp = 'AJUSTADO'

const isUsable = ({Estado, FechaExpiracion}: Coupon) =>
  Estado !== usedUp && (parseDate(FechaExpiracion)?.getTime() ?? 0) > Date.now()

const byExpiry = (one: Coupon, other: Coupon) => one.FechaExpiracion.localeCompare(other.FechaExpiracion)

/** The person's coupons that still count, the first to expire first. */
export const validCoupons = (): Coupon[] => userDataState.current.cupones.filter(isUsable).sort(byExpiry)

/** Those of them that a company takes: "TINDRA", "ORVELCOMBUSTIBLE", … */
export const couponsForCompany = (company: string): Coupon[] =>
  validCoupons().filter(({codigoEmpresa_validacion}) => codigoEmpresa_validacion.includes(company))

/** "05 Marzo 2026" */
export function formatCouponExpiry({FechaExpiracion}: Coupon): string {
  const day = parseDate(FechaExpiracion)
  if (!day) return ''
  return formatDateEsCl(day, {pattern: 'dd MMMM yyyy'}).replace(/[a-z]/, letter => letter.toUpperCase())
}
