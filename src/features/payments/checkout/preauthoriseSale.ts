import {AppConfig, paths} from '../../../network/endpoints'
import {sendSignedPost, type SignedPostOptions} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import {PaymentType} from '../../../values/enumerations'
import {or, record, text, whole} from '../../../values/records'
import {readSaleCoupons, type SaleCoupon} from '../../loyalty'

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

/** What the person reads after a failure, where a checkout has words of its own. */
export type FailureWords = Pick<SignedPostOptions, 'errorTitle' | 'errorMessage' | 'errorLabel'>

export type PreauthorisationOptions = {
  isSilent?: boolean
  words?: FailureWords
  /** Runs when the line has failed, not the sale: asking again may help. */
  onNoVerdict?: () => unknown
  /** Runs with what was wrong with the answer. */
  onUnreadable?: (message: string) => unknown
}

const answer = record({
  CUPONES: or(readSaleCoupons, []),
  montoTotal: whole,
  pagoTotal: whole,
  codigoEstadoTransaccion: or(text, undefined),
})

/**
 * Asks what a sale costs this person with this coupon and way to pay. Nothing when that has failed, of which the person
 * has been told unless the caller does that (`isSilent`).
 */
export async function preauthoriseSale(
  sale: SaleToPrice,
  method?: PaymentMethod,
  {isSilent = false, words, onNoVerdict, onUnreadable}: PreauthorisationOptions = {},
): Promise<SalePreauthorization | undefined> {
  const chosen = method && {
    formaDePagoSeleccionada: {
      id_inscripcion: method.code,
      metodo_inscripcion: PaymentType[method.kind],
    },
  }
  const {hasError, statusCode, jsonResponse} = await sendSignedPost(
    paths.preauthorisation,
    {...sale, ...chosen},
    {baseUrl: AppConfig.endpoints.loyaltyBase, checkStatus: !isSilent, ...words},
  )
  if (hasError) {
    if (statusCode !== 200) onNoVerdict?.()
    return undefined
  }
  try {
    const {CUPONES, montoTotal, pagoTotal, codigoEstadoTransaccion} = answer(jsonResponse.data)
    return {total: montoTotal, due: pagoTotal, coupons: CUPONES, couponState: codigoEstadoTransaccion}
  } catch (error) {
    const message = `Error autorizando la transaccion. Error=> ${String(error)}`
    log.error(message)
    onUnreadable?.(message)
    return undefined
  }
}
