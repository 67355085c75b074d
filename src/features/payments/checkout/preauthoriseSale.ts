import {tellFailure} from '@/network/change'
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

export type PreauthorisationOptions = {
  isSilent?: boolean
  /** What the person reads after a failure, where a checkout has words of its own. */
  words?: Parameters<typeof tellFailure>[1]
  /** Runs when the line has failed, not the sale: asking again may help. */
  onNoVerdict?: () => unknown
  /** Runs when the answer says nothing usable. */
  onUnreadable?: (complaint: string) => unknown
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
  {showLoader = false} = {},
): Promise<Answer<SalePreauthorization>> {
  const chosen = method && {
    formaDePagoSeleccionada: {
      id_inscripcion: method.code,
      metodo_inscripcion: PaymentType[method.kind],
    },
  }
  const {loyaltyBase: baseUrl} = AppConfig.endpoints
  return askPath(paths.preauthorisation, {...sale, ...chosen}, readPrice, {baseUrl, showLoader})
}

/**
 * The same for who can do nothing else meanwhile. Nothing when that has failed, of which the person has been told unless
 * the caller does that (`isSilent`).
 */
export async function preauthoriseSale(
  sale: SaleToPrice,
  method?: PaymentMethod,
  {isSilent = false, words, onNoVerdict, onUnreadable}: PreauthorisationOptions = {},
): Promise<SalePreauthorization | undefined> {
  const answer = await askSalePrice(sale, method, {showLoader: true})
  if (answer.kind === 'answer') return answer.data
  if (answer.kind === 'lost' && answer.status === undefined) {
    onUnreadable?.('Error autorizando la transaccion')
    return undefined
  }
  if (answer.kind === 'lost' || answer.isSignedOut) onNoVerdict?.()
  if (!isSilent) await tellFailure(answer, words)
  return undefined
}

function readPrice(data: unknown): SalePreauthorization {
  const {CUPONES, montoTotal, pagoTotal, codigoEstadoTransaccion} = preauthorisation(data)
  return {total: montoTotal, due: pagoTotal, coupons: CUPONES, couponState: codigoEstadoTransaccion}
}
