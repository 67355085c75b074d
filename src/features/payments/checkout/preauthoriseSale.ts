import {AppConfig, paths} from '@/network/endpoints'
import {askPath, type Answer} from '@/network/operation'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {PaymentType} from '@/values/enumerations'
import {nonEmptyText, optional, or, record, UnreadableRecord, whole} from '@/values/records'
import {readSaleCoupons, type SaleCoupon} from '@/features/loyalty'

type SaleLine = {
  CodigoProd?: string | number
  DescriProd?: string
  CodigoGruProd?: string | number
  DescriGruProd?: string
  Unidad?: string
  Cantidad?: number
  Precio?: number
  Monto?: number
}

/** Request for a sale's price, with the keys of the loyalty programme. */
export type SaleToPrice = {
  CodigoEmpresa: string
  CodigoSitio: string | number
  CodigoTrx: string
  MontoTotal: number
  FechaTrx?: string
  CantidadFilas: number
  /** The chosen coupon's code; empty without one. */
  Cupones: string
  DetalleVenta: SaleLine[]
  tipoOperacionComercial?: string
  DescuentoTotal?: number
  tipoOrigen?: string
}

export type SalePreauthorization = {
  /** Pesos before coupons. */
  total: number
  /** Pesos that the user pays. */
  due: number
  coupons: SaleCoupon[]
  /** "1" allows coupons; 80, 81 and 82 mean fraud, and any other code a limit. Often missing. */
  couponState: string | undefined
}

const preauthorisation = record({
  /** `null` when the list is missing, because no coupon counts; `undefined` when it can't be read. */
  CUPONES: or(optional(readSaleCoupons), null),
  montoTotal: or(whole, undefined),
  pagoTotal: or(whole, undefined),
  codigoEstadoTransaccion: or(nonEmptyText, undefined),
})

/** Requests the price of a sale for this user, coupon and payment method. */
export function askSalePrice(
  sale: SaleToPrice,
  method: PaymentMethod | undefined,
): Promise<Answer<SalePreauthorization>> {
  const chosen = method && {
    formaDePagoSeleccionada: {
      id_inscripcion: method.code,
      metodo_inscripcion: PaymentType[method.kind],
    },
  }
  const {loyaltyBase: baseUrl} = AppConfig.endpoints
  const toPrice = {...sale, DetalleVenta: sale.DetalleVenta.map(withTexts)}
  return askPath(paths.preauthorisation, {...toPrice, ...chosen}, data => readPrice(data, sale), {baseUrl})
}

/** Adds texts that the seller has left out: the programme refuses lines without these keys. */
const withTexts = (line: SaleLine) => ({
  ...line,
  DescriProd: line.DescriProd ?? '',
  DescriGruProd: line.DescriGruProd ?? '',
  Unidad: line.Unidad ?? '',
})

/** Subtracts the coupons from a price. Throws when the value of a coupon is unknown. */
const priceAfter = (coupons: SaleCoupon[], pesos: number) =>
  Math.max(
    0,
    coupons.reduce((left, {ValorCupon}) => left - whole(ValorCupon, 'ValorCupon'), pesos),
  )

/**
 * Reads the price. A missing total means that it has not changed, and a missing amount to pay is the total less the
 * discounts. Throws when the response has neither, or when it is unknown whether the chosen coupon counts.
 */
function readPrice(data: unknown, {MontoTotal, DescuentoTotal = 0, Cupones}: SaleToPrice): SalePreauthorization {
  const {CUPONES, montoTotal, pagoTotal, codigoEstadoTransaccion} = preauthorisation(data)
  const isUnclear = CUPONES === undefined && !!Cupones
  if (isUnclear || (!CUPONES && pagoTotal === undefined)) throw new UnreadableRecord('CUPONES: list expected')
  const coupons = CUPONES ?? []
  const total = montoTotal ?? MontoTotal
  return {
    total,
    due: pagoTotal ?? priceAfter(coupons, total - DescuentoTotal),
    coupons,
    couponState: codigoEstadoTransaccion,
  }
}
