import {AppConfig, paths} from '../../network/endpoints'
import type {Json} from '../../network/http'
import {bodyCode} from '../../network/http'
import {postPersonasJson, type SignedPostResponse} from '../../network/signedPost'
import {log} from '../../platform/log'
import {PaymentType} from '../../values/enumerations'
import {or, real, record, text, whole, type Read} from '../../values/records'
import {userDataState} from '../appState'
import {pay, type Outcome, type PaymentState} from './payment'
import {perUser} from '../perUser'
import {isForAttendant, type PaymentMethod} from './paymentMethods'

/** What every order to pay a sale says of who pays it, and with what. */
export function payerOf(method: PaymentMethod, wallet?: object) {
  const {CodigoTipoFidelidad, NivelFidelidad, ValorFidelidad, DescripcionTipoFidelidad} =
    userDataState.current.fidelidadAsociada
  return {
    tipoFormaPago: isForAttendant(method) ? 'ESTACION' : PaymentType[method.kind],
    tipoDocumento: 39,
    idFormaPago: method.code,
    codigoTipoFidelidad: CodigoTipoFidelidad,
    nivelFidelidad: NivelFidelidad,
    valorFidelidad: ValorFidelidad,
    descripcionTipoFidelidad: DescripcionTipoFidelidad,
    ...(wallet && {dataBilletera: wallet}),
  }
}

const accepted = record({codigoRespuesta: whole, numeroProceso: or(real, undefined)})
const acceptedCode = 3

const closing = record({
  estadoCierre: or(text, ''),
  codigoEmpresa: or(text, ''),
  tipoOrigen: or(text, ''),
  idTransaccion: or(text, ''),
  /** Milliseconds since 1970. */
  fechaTx: or(real, 0),
})

/** How a sale was closed: with it its receipt can be had. */
export type SaleClosing = Read<typeof closing>
export type SaleRefusal = {message: string; /** It was not even taken up. */ isAtOnce: boolean}
export type SaleOutcome = Outcome<SaleClosing, SaleRefusal>
type State = PaymentState<SaleClosing, SaleRefusal>

type SaleOrder = {
  /** The pump's or the till's own id: the back end takes the money of each once. */
  id: string
  /** Whose sale it is. */
  company: string
  body: Json
  /** What the person chose before anything was sold: "$20.000" at a pump that they use by themselves. */
  choice?: string
  /** Hears what the back end has answered to the order, once. */
  onTaken?: (code: string, message: string) => unknown
  /** What the back end says while it works on it. */
  onMessage?: (message: string) => unknown
  /** Finds out, after a refusal, whether the sale has been paid before; without it the person's history tells. */
  isPaid?: () => Promise<boolean>
}

/** Numbers under which payments are followed, by the ids of their sales. */
const processes = perUser(() => new Map<string, string>())

/** Pays a sale that waits at a pump or a till, and follows the payment to its end. */
export async function paySale({id, company, body, choice = '', ...order}: SaleOrder): Promise<SaleOutcome> {
  const {onTaken, onMessage, isPaid = () => isInHistory(id, company)} = order
  let isTold = false
  const post = async () => {
    const answer = await postPersonasJson(paths.sale, {...body, idTransaccion: id})
    const {statusCode} = answer.jsonResponse
    if (!answer.hasError && !isTold) {
      isTold = true
      onTaken?.(typeof statusCode === 'string' ? statusCode : '', messageOf(answer.jsonResponse))
    }
    const state = readPosting(id, answer)
    // With another card, a sale that was paid when nobody heard of it is refused.
    if (state.kind !== 'refused' || !(await isPaid())) return state
    return {kind: 'paid', receipt: closing({estadoCierre: 'OK', codigoEmpresa: company, idTransaccion: id})} as const
  }
  const ask = async (): Promise<State> => {
    const process = processes().get(id)
    // The answer to the order was lost: the same one again tells what has become of it, and is never charged twice.
    if (!process) return post()
    const path = `${paths.sale}?numeroProceso=${encodeURIComponent(process)}`
    const answer = await postPersonasJson(path, {}, {method: 'GET', timeout: 4})
    const {userMessage} = answer.jsonResponse
    if (!answer.hasError && typeof userMessage === 'string') onMessage?.(userMessage)
    return readStatus(id, answer)
  }
  const outcome = await pay({
    what: `venta:${id}`,
    choice,
    isOnce: true,
    newId: () => id,
    send: post,
    ask,
    every: AppConfig.paymentPollPeriodMs,
    within: 120_000,
    silences: {most: 10},
  })
  if (outcome.kind !== 'earlier') return outcome
  // The sale is paid, though for what was chosen before.
  return outcome.paid ? {kind: 'paid', ...outcome.paid} : {kind: 'running'}
}

async function isInHistory(codigoTx: string, codigoEmpresa: string): Promise<boolean> {
  const {hasError, jsonResponse} = await postPersonasJson(paths.transactionDetail, {codigoTx, codigoEmpresa})
  return !hasError && jsonResponse.statusCode === '200'
}

function readPosting(id: string, {hasError, jsonResponse}: SignedPostResponse): State {
  if (hasError) return {kind: 'running', isSilent: true}
  const message = messageOf(jsonResponse)
  // The order was heard, and turned down without a code.
  if (bodyCode(jsonResponse) >= 400) return {kind: 'refused', refusal: {message, isAtOnce: true}}
  try {
    const {codigoRespuesta, numeroProceso} = accepted(jsonResponse.data)
    if (codigoRespuesta !== acceptedCode) return {kind: 'refused', refusal: {message, isAtOnce: true}}
    if (numeroProceso !== undefined) processes().set(id, String(numeroProceso))
  } catch (error) {
    log.error('[paySale] unreadable answer ', error)
  }
  return {kind: 'running'}
}

function readStatus(id: string, {hasError, statusCode, jsonResponse}: SignedPostResponse): State {
  if (hasError) return {kind: 'running', isSilent: true}
  if (statusCode !== 200 || jsonResponse.statusCode !== '200') return {kind: 'running'}
  try {
    const receipt = closing(jsonResponse.data)
    processes().delete(id)
    if (receipt.estadoCierre === 'OK') return {kind: 'paid', receipt}
    return {kind: 'refused', refusal: {message: messageOf(jsonResponse), isAtOnce: false}}
  } catch (error) {
    log.error('[paySale] unreadable closing ', error)
    return {kind: 'running'}
  }
}

const messageOf = ({userMessage}: Json) => (typeof userMessage === 'string' ? userMessage : '')
