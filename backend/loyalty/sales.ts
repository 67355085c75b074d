import {anything, list, or, real, record, text, whole} from '@/values/records'
import {accepted, HttpError} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Call, Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {byLitre, maxLitres} from './coupons'
import {advanceMissions} from './missions'
import type {Coupon} from './records'

declare module '../server/users' {
  interface User {
    /** Ids of the sales whose points have been added. */
    settledSales: Set<string>
    /** With "1" coupons are accepted. Other codes mean a limit, and from "80" on a block. */
    couponState: string
  }
}

export interface Sale {
  id: string
  /** "TINDRA", "ORVELCOMBUSTIBLE", … */
  company: string
  /** The price before the coupon. */
  pesos: number
  /** The code of the coupon that the app has sent; empty without one. */
  coupon: string
  /** For fuel, because some coupons have a discount by litre. */
  litres?: number
  /** For orders in a store, whose coupons are limited to some products. */
  skus?: string[]
}

/** Coupons are not accepted in sales above this amount. */
const maxPesosWithCoupon = 100_000

/** The pre-authorisation of sales, which tells the discount of a coupon and the points. */
export const sales: Feature = {
  user: {'POST loyalty movil/consultapreautorizacion': preauthorise},
  open: {'POST local coupons': changeCouponState},
  newUser: () => ({settledSales: new Set(), couponState: '1'}),
}

/** Sets a user's `couponState`, for example with {"phone": 56911111111, "state": "77"}. */
function changeCouponState({world, read}: Call) {
  const {phone, state} = read({phone: whole, state: text})
  const user = world.users.withPhone(phone)
  if (!user || !['1', '66', '69', '77', '78', '79', '80', '81', '82'].includes(state)) throw new HttpError(400)
  user.couponState = state
  return {}
}

export const isValid = ({Estado, FechaExpiracion}: Coupon, now: number) =>
  Estado === 'DISPONIBLE' && FechaExpiracion > dateTime(now)

/** Returns the coupon if the sale accepts it, with its discount in pesos. */
export function couponOfSale(user: User, {company, pesos, coupon: code, litres, skus}: Omit<Sale, 'id'>, now: number) {
  const coupon = user.coupons.find(({CodigoQrCupon}) => CodigoQrCupon === code)
  if (!coupon || !isValid(coupon, now) || !coupon.codigoEmpresa_validacion.includes(company)) return undefined
  if (pesos > maxPesosWithCoupon || user.couponState !== '1') return undefined
  if (skus && !coupon.productos.every(group => group.some(sku => skus.includes(sku)))) return undefined
  const isByLitre = coupon.CodigoTipoCupon === byLitre && litres !== undefined
  const value = isByLitre ? Math.round((coupon.SaldoCupon * litres) / maxLitres) : coupon.SaldoCupon
  return {coupon, discount: Math.min(value, coupon.SaldoCupon, pesos)}
}

const soldLines = list(record({CodigoProd: anything, Unidad: text, Cantidad: real}))

function preauthorise({user, read, now}: UserCall) {
  const sale = read({
    CodigoEmpresa: text,
    CodigoSitio: anything,
    CodigoTrx: text,
    MontoTotal: real,
    Cupones: or(text, ''),
    DescuentoTotal: or(whole, 0),
    DetalleVenta: or(soldLines, []),
    tipoOrigen: or(text, ''),
  })
  const due = sale.MontoTotal - sale.DescuentoTotal
  const litres = sale.DetalleVenta.find(({Unidad}) => ['L', 'Lt'].includes(Unidad))?.Cantidad
  const skus = sale.tipoOrigen === 'SCANGO' ? sale.DetalleVenta.map(({CodigoProd}) => String(CodigoProd)) : undefined
  const wanted = {company: sale.CodigoEmpresa, pesos: due, coupon: sale.Cupones, litres, skus}
  const used = couponOfSale(user, wanted, now())
  return accepted({
    CUPONES: used ? [lineOf(used)] : [],
    PUNTOS: [{CodigoTipoFidelidad: user.programme, NivelFidelidad: 0, ValorFidelidad: String(pointsFor(user, due))}],
    montoTotal: sale.MontoTotal,
    pagoTotal: due - (used?.discount ?? 0),
    codigoEstadoTransaccion: due > maxPesosWithCoupon ? '66' : user.couponState,
  })
}

const lineOf = ({coupon, discount}: {coupon: Coupon; discount: number}) => ({
  CodigoFidelidad: 5,
  ValorCupon: discount,
  cuponId: coupon.cuponId,
  CodigoCupon: coupon.IdCupon,
  DescripcionCupon: coupon.TituloCupon,
  GlosaCupones: coupon.TituloCupon,
  Linea: 1,
})

const isInBrio = ({programme}: User) => programme === 5

const pointsFor = (user: User, pesos: number) => (isInBrio(user) ? Math.floor(pesos / 100) : 0)

/**
 * Uses the coupon of a paid sale and adds its points. Idempotent: a sale counts once. Returns points and coupons for the
 * receipt.
 */
export function settleSale(user: User, sale: Sale, now: number) {
  if (user.settledSales.has(sale.id)) return {points: 0, coupons: []}
  user.settledSales.add(sale.id)
  const used = couponOfSale(user, sale, now)
  if (used) {
    used.coupon.SaldoCupon -= used.discount
    if (used.coupon.SaldoCupon <= 0 || used.coupon.CodigoTipoCupon !== 'CUPON_GIF') used.coupon.Estado = 'AJUSTADO'
  }
  const points = pointsFor(user, sale.pesos - (used?.discount ?? 0))
  user.points += points
  if (isInBrio(user)) advanceMissions(user, sale, now)
  user.rewardInviter?.(now)
  user.rewardInviter = undefined
  const coupons = used ? [{id: used.coupon.cuponId, name: used.coupon.TituloCupon, value: used.discount}] : []
  return {points, coupons}
}
