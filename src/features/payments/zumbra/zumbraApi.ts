import {postOrder} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {codeIn, messageOf} from '@/network/http'
import {askStep, refuse, type Answer} from '@/network/operation'
import {log} from '@/platform/log'
import type {PaymentState} from '@/session/payments/paymentAdapter'
import {
  flag,
  looseList as list,
  or,
  real,
  looseRecord as record,
  text,
  whole,
  wholeList,
  words,
  type Read,
} from '@/values/records'

const line = record({
  DescriProd: words,
  Unidad: words,
  Cantidad: real,
  Precio: real,
  Monto: real,
})

const zumbraSale = record({
  CodigoTrx: whole,
  CodigoQr: text,
  MontoTotal: real,
  TotalPago: whole,
  OpcionPropina: or(flag, false),
  DetalleVenta: wholeList(line),
  Puntos: list(record({CodigoTipoFidelidad: or(whole, 0)})),
  Cupones: list(record({GlosaCupones: words, ValorCupon: or(whole, 0)})),
})

/** What a till that still shows the codes of the earlier payment app wants to be paid. */
export type ZumbraSale = Read<typeof zumbraSale>

/** What the back end says, and with what the receipt is found. */
export type ZumbraReceipt = {message: string; codigoEmpresa: string; idTransaccion: string}
export type ZumbraRefusal = {message: string; /** The till did not even take it up. */ isAtOnce: boolean}
export type ZumbraPaymentState = PaymentState<ZumbraReceipt, ZumbraRefusal>

const sites = () => AppConfig.endpoints.sitesBase

export const readZumbraSale = (CodigoQr: string): Promise<Answer<ZumbraSale>> =>
  askStep(
    paths.legacyReadQr,
    {CodigoQr},
    step => (step.code === 2 ? zumbraSale(step.data) : refuse(step, step.userMessage)),
    {baseUrl: sites(), timeout: 120},
  )

export type ZumbraOrder = {CodigoTrx: number; IdFormaPago: string; propina?: number}

export async function defineZumbraPayment(body: ZumbraOrder): Promise<ZumbraPaymentState> {
  const {hasError, jsonResponse} = await postOrder(paths.legacyChoosePayment, body, {baseUrl: sites()})
  const {codigoRespuesta} = record({codigoRespuesta: words})(jsonResponse.data)
  const isNo = ['0', '1'].includes(codigoRespuesta) || codeIn(jsonResponse).startsWith('4')
  if (hasError || !(isNo || codigoRespuesta)) return {kind: 'silent'}
  return isNo ? {kind: 'refused', refusal: {message: messageOf(jsonResponse), isAtOnce: true}} : {kind: 'running'}
}

const readEnd = record({Autorizado: words, codigoEmpresa: words, idTransaccion: words})

export async function confirmZumbraPayment(CodigoTrx: number): Promise<ZumbraPaymentState> {
  const answer = await postOrder(paths.legacyConfirm, {CodigoTrx}, {baseUrl: sites(), timeout: 40})
  const {hasError, statusCode, jsonResponse} = answer
  if (hasError) return {kind: 'silent'}
  if (codeIn(jsonResponse) === '404') return {kind: 'unknown'}
  if (statusCode !== 200) return {kind: 'running'}
  const {Autorizado, ...receipt} = readEnd(jsonResponse.data)
  const message = messageOf(jsonResponse)
  switch (Autorizado) {
    case '1':
      return {kind: 'paid', receipt: {message, ...receipt}}
    case '2':
      return {kind: 'refused', refusal: {message, isAtOnce: false}}
    default:
      return {kind: 'running'}
  }
}

/** Nobody waits for it: an open sale ends by itself. */
export async function cancelZumbraTransaction(CodigoTrx: number): Promise<void> {
  const {hasError} = await postOrder(paths.legacyCancel, {CodigoTrx}, {baseUrl: sites(), timeout: 30})
  if (!hasError) log.debug('Se ha cancelado la transaccion ', CodigoTrx)
}
