import {AppConfig, paths} from '@/network/endpoints'
import {askPath, type Answer} from '@/network/operation'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {PaymentType} from '@/values/enumerations'
import {or, record, text, whole} from '@/values/records'
import {readSaleCoupons, type SaleCoupon} from '@/features/loyalty'

type SaleLine = {
  CodigoProd: string | number
  DescriProd: string
  CodigoGruProd: string | number
  DescriGruProd: string
  Unidad: string
  Cantidad: number
  Precio: number
  Monto: number
}

/** A sale as the loyalty programme prices it, before it is paid. */
export type SaleToPrice = {
  CodigoEmpresa: string
  CodigoSitio: string | number
  CodigoTrx: string
  MontoTotal: number
  FechaTrx: string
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
  CUPONES: or(readSaleCoupons, []),
  montoTotal: whole,
  pagoTotal: whole,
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
  return askPath(paths.preauthorisation, {...sale, ...chosen}, readPrice, {baseUrl})
}

function readPrice(data: unknown): SalePreauthorization {
  const {CUPONES, montoTotal, pagoTotal, codigoEstadoTransaccion} = preauthorisation(data)
  return {total: montoTotal, due: pagoTotal, coupons: CUPONES, couponState: codigoEstadoTransaccion}
}
