import {AppConfig, paths} from '@/network/endpoints'
import {askPath, type Answer} from '@/network/operation'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {PaymentType} from '@/values/enumerations'
import {optional, or, record, text, UnreadableRecord, whole} from '@/values/records'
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

/** A sale as the loyalty programme prices it, before it is paid. */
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
  /** Before coupons. */
  total: number
  /** What the person pays. */
  due: number
  coupons: SaleCoupon[]
  /** "1" lets coupons be used on this sale; 80, 81 and 82 tell of fraud, any other of a limit. Often left out. */
  couponState: string | undefined
}

const preauthorisation = record({
  CUPONES: optional(readSaleCoupons),
  montoTotal: or(whole, undefined),
  pagoTotal: or(whole, undefined),
  codigoEstadoTransaccion: or(text, undefined),
})

/** Asks what a sale costs this person with this coupon and way to pay. */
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

/** The programme refuses lines without these keys. A text that the seller leaves out is empty there. */
const withTexts = (line: SaleLine) => ({
  ...line,
  DescriProd: line.DescriProd ?? '',
  DescriGruProd: line.DescriGruProd ?? '',
  Unidad: line.Unidad ?? '',
})

/** Throws when a coupon does not say how much it takes off. */
const priceAfter = (coupons: SaleCoupon[], pesos: number) =>
  Math.max(
    0,
    coupons.reduce((left, {ValorCupon}) => left - whole(ValorCupon, 'ValorCupon'), pesos),
  )

/**
 * Without a total it costs what it did, and without one to pay what the discounts leave of that. Without the list of coupons
 * nothing tells whether the chosen one counts.
 */
function readPrice(data: unknown, {MontoTotal, DescuentoTotal = 0, Cupones}: SaleToPrice): SalePreauthorization {
  const {CUPONES, montoTotal, pagoTotal, codigoEstadoTransaccion} = preauthorisation(data)
  if (!CUPONES && (Cupones || pagoTotal === undefined)) throw new UnreadableRecord('CUPONES: list expected')
  const coupons = CUPONES ?? []
  const total = montoTotal ?? MontoTotal
  return {
    total,
    due: pagoTotal ?? priceAfter(coupons, total - DescuentoTotal),
    coupons,
    couponState: codigoEstadoTransaccion,
  }
}
