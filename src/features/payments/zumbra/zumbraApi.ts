import {postOrder} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {codeIn, messageOf} from '@/network/http'
import {askStep, refuse, type Answer} from '@/network/operation'
import {log} from '@/platform/log'
import {readOrderResponse, type OrderEvidence, type PaymentEvidence} from '@/session/payments/paymentAdapter'
import {
  amount,
  flag,
  list,
  optional,
  orUnreadable,
  real,
  record,
  text,
  textOrEmpty,
  whole,
  type Read,
} from '@/values/records'

const line = record({
  DescriProd: textOrEmpty,
  Unidad: textOrEmpty,
  Cantidad: optional(real),
  Precio: optional(amount),
  Monto: optional(amount),
})

const zumbraSale = record({
  CodigoTrx: whole,
  CodigoQr: text,
  MontoTotal: optional(amount),
  TotalPago: whole,
  OpcionPropina: optional(flag),
  DetalleVenta: orUnreadable(list(line), []),
  Puntos: orUnreadable(list(record({CodigoTipoFidelidad: optional(whole)})), []),
  Cupones: orUnreadable(list(record({GlosaCupones: textOrEmpty, ValorCupon: optional(whole)})), []),
})

/** A sale at a till that still shows codes of the earlier payment app. */
export type ZumbraSale = Read<typeof zumbraSale>

/** The back end's message, and the keys of the receipt. */
export type ZumbraReceipt = {message: string; codigoEmpresa?: string; idTransaccion?: string}
export type ZumbraRefusal = {
  message: string
  /** The order itself was refused, before any payment was tried. */ isAtOnce: boolean
}

const sites = () => AppConfig.endpoints.sitesBase

export const readZumbraSale = (CodigoQr: string): Promise<Answer<ZumbraSale>> =>
  askStep(
    paths.legacyReadQr,
    {CodigoQr},
    step => (step.code === 2 ? zumbraSale(step.data) : refuse(step, step.userMessage)),
    {baseUrl: sites(), timeout: 120},
  )

export type ZumbraOrder = {CodigoTrx: number; IdFormaPago: string; propina?: number}

const readStep = optional(record({codigoRespuesta: text}))
/** Codes with which the back end refuses an order. */
const refusingSteps = ['0', '1']

export async function defineZumbraPayment(body: ZumbraOrder): Promise<OrderEvidence<ZumbraReceipt, ZumbraRefusal>> {
  const response = await postOrder(paths.legacyChoosePayment, body, {baseUrl: sites()})
  const evidence = readOrderResponse(response, ({message, code}): ZumbraRefusal => ({
    // A refusal without a code comes from a gateway, and its message is not for the user: the page shows its own text.
    message: code && message,
    isAtOnce: true,
  }))
  if (evidence.kind !== 'taken') return evidence
  const {codigoRespuesta = ''} = readStep(response.jsonResponse.data) ?? {}
  if (refusingSteps.includes(codigoRespuesta)) {
    const message = messageOf(response.jsonResponse)
    return {kind: 'refused', refusal: {message, isAtOnce: true}, message}
  }
  return codigoRespuesta === '2' ? evidence : {kind: 'nothing'}
}

const readEnd = optional(record({Autorizado: text, codigoEmpresa: optional(text), idTransaccion: optional(text)}))

export async function confirmZumbraPayment(CodigoTrx: number): Promise<PaymentEvidence<ZumbraReceipt, ZumbraRefusal>> {
  const answer = await postOrder(paths.legacyConfirm, {CodigoTrx}, {baseUrl: sites(), timeout: 40})
  const {hasError, statusCode, jsonResponse} = answer
  if (hasError) return {kind: 'nothing', noResponse: true}
  const {Autorizado, ...receipt} = (statusCode === 200 && readEnd(jsonResponse.data)) || {}
  const message = messageOf(jsonResponse)
  switch (Autorizado) {
    case '1':
      return {kind: 'paid', receipt: {message, ...receipt}}
    case '2':
      return {kind: 'refused', refusal: {message, isAtOnce: false}}
    default:
      return codeIn(jsonResponse) === '404' ? {kind: 'nothing', notFound: true} : {kind: 'nothing', message}
  }
}

/** Cancels the sale. A failure is ignored, because an open sale expires by itself. */
export async function cancelZumbraTransaction(CodigoTrx: number): Promise<void> {
  const {hasError} = await postOrder(paths.legacyCancel, {CodigoTrx}, {baseUrl: sites(), timeout: 30})
  if (!hasError) log.debug('Se ha cancelado la transaccion ', CodigoTrx)
}
