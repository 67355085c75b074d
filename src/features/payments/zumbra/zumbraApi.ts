import {postOrder} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {bodyCode, messageOf} from '@/network/http'
import {askStep, refuse, type Answer} from '@/network/operation'
import {log} from '@/platform/log'
import type {PaymentState} from '@/session/payments/road'
import {
  flag,
  list,
  map,
  or,
  orUnreadable,
  real,
  record,
  text,
  whole,
  wholeList,
  words,
  type Read,
} from '@/values/records'

const line = record({
  CodigoProd: or(whole, 0),
  DescriProd: words,
  CodigoGruProd: or(whole, 0),
  DescriGruProd: words,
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
  const code = orUnreadable(real, undefined)(map(jsonResponse.data).codigoRespuesta)
  if (hasError || code === undefined) return {kind: 'silent'}
  if (code > 1) return {kind: 'running'}
  return {kind: 'refused', refusal: {message: messageOf(jsonResponse), isAtOnce: true}}
}

export async function confirmZumbraPayment(CodigoTrx: number): Promise<ZumbraPaymentState> {
  const answer = await postOrder(paths.legacyConfirm, {CodigoTrx}, {baseUrl: sites(), timeout: 40})
  const {hasError, statusCode, jsonResponse} = answer
  if (hasError) return {kind: 'silent'}
  if (bodyCode(jsonResponse) === 404) return {kind: 'unknown'}
  if (statusCode !== 200) return {kind: 'running'}
  const data = map(jsonResponse.data)
  const isAuthorised = orUnreadable(real, undefined)(data.Autorizado)
  if (isAuthorised === 1) {
    const {codigoEmpresa, idTransaccion} = data
    const receipt = {codigoEmpresa: String(codigoEmpresa), idTransaccion: String(idTransaccion)}
    return {kind: 'paid', receipt: {message: messageOf(jsonResponse), ...receipt}}
  }
  if (isAuthorised !== 2) return {kind: 'running'}
  return {kind: 'refused', refusal: {message: messageOf(jsonResponse), isAtOnce: false}}
}

/** Nobody waits for it: an open sale ends by itself. */
export async function cancelZumbraTransaction(CodigoTrx: number): Promise<void> {
  const {hasError} = await postOrder(paths.legacyCancel, {CodigoTrx}, {baseUrl: sites(), timeout: 30})
  if (!hasError) log.debug('Se ha cancelado la transaccion ', CodigoTrx)
}
