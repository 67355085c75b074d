import {postOrder, type ApiResponse} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {codeIn, messageOf, type Json} from '@/network/http'
import {PaymentType} from '@/values/enumerations'
import {notEmpty, optional, or, orUnreadable, real, record, text, type Read} from '@/values/records'
import {userDataState} from '../appState'
import type {OutcomeOfOne} from './payment'
import {isForAttendant, type PaymentMethod} from '../paymentMethods/paymentMethods'
import {
  isRefusedState,
  readOrderResponse,
  type NoEvidence,
  type OrderEvidence,
  type PaymentAdapter,
  type PaymentEvidence,
  type PaymentMade,
  type Sent,
} from './paymentAdapter'

/** Returns the fields of an order that name the payment method and the user's loyalty programme. */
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

const readTaken = optional(record({codigoRespuesta: text, numeroProceso: optional(text)}))
const acceptedCode = '3'

const closing = record({
  estadoCierre: or(text, ''),
  codigoEmpresa: orUnreadable(text, ''),
  tipoOrigen: orUnreadable(text, ''),
  idTransaccion: orUnreadable(text, ''),
  /** Milliseconds since 1970. */
  fechaTx: orUnreadable(real, 0),
})

/** How a sale was closed. The app requests its receipt with this. */
export type SaleClosing = Read<typeof closing> & {/** What the back end says about it. */ message?: string}
export type SaleRefusal = {
  message: string
  /** Code of the response that refused the order; `undefined` if the bank refused the payment. */
  code?: string
}
export type SaleOutcome = OutcomeOfOne<SaleClosing, SaleRefusal>

export type SaleOrder = {
  /** The company that sells. */
  company: string
  body: Json
}

export const nameOfSale = (id: string) => `venta:${id}`

type SaleEvidence = PaymentEvidence<SaleClosing, SaleRefusal>

/**
 * A sale that waits at a pump or a till, under the id that it has there: the back end takes the money of each once. The
 * response to an order brings a process number, under which the payment is followed. Without one the app can only find out
 * whether the sale is paid.
 */
export const saleAdapterWith = <Order extends SaleOrder>(
  findPaid: (sale: Sent<Order>) => Promise<PaidSale | NoEvidence>,
): PaymentAdapter<Order, SaleClosing, SaleRefusal> => ({
  idOf: 'item',
  isOnce: true,
  seconds: 120,
  every: AppConfig.paymentPollPeriodMs,
  post: async ({body}, id) => readPosting(await postOrder(paths.sale, {...body, idTransaccion: id})),
  async ask(sale) {
    if (sale.handle) {
      const path = `${paths.sale}?numeroProceso=${encodeURIComponent(sale.handle)}`
      return readStatus(sale, await postOrder(path, {}, {method: 'GET', timeout: 4}))
    }
    const found = await findPaid(sale)
    return found.kind === 'paid' ? {...found, receipt: closingOf(sale, {estadoCierre: 'OK'})} : found
  },
})

type PaidSale = Omit<PaymentMade<never>, 'receipt'>

const detail = record({transaccion: notEmpty(record({codigoTx: optional(text)}))})
const readDetail = orUnreadable(detail, undefined)

/** Looks for a paid sale in the user's history. A sale that is not there may still be paid later. */
export async function findInHistory({id, order}: Sent<SaleOrder>): Promise<PaidSale | NoEvidence> {
  const sale = {codigoTx: id, codigoEmpresa: order.company}
  const {hasError, jsonResponse} = await postOrder(paths.transactionDetail, sale)
  if (hasError) return {kind: 'nothing', noResponse: true}
  const code = codeIn(jsonResponse)
  if (code === '404') return {kind: 'nothing', isUnpaid: true}
  const found = code === '200' ? readDetail(jsonResponse.data)?.transaccion : undefined
  return {kind: found && (found.codigoTx ?? id) === id ? 'paid' : 'nothing'}
}

/** The history lists such a sale as soon as it is paid. */
export const saleAdapter = saleAdapterWith(findInHistory)

function readPosting(response: ApiResponse): OrderEvidence<SaleClosing, SaleRefusal> {
  const evidence = readOrderResponse(response, ({message, code}): SaleRefusal => ({message, code}))
  if (evidence.kind !== 'taken') return evidence
  const {jsonResponse} = response
  const message = messageOf(jsonResponse)
  const {codigoRespuesta, numeroProceso: handle} = readTaken(jsonResponse.data) ?? {}
  if (codigoRespuesta && codigoRespuesta !== acceptedCode) {
    return {kind: 'refused', refusal: {message, code: codeIn(jsonResponse)}, message}
  }
  return codigoRespuesta && handle ? {kind: 'taken', handle, message} : {kind: 'nothing', message}
}

/** Reads how the sale was closed, and completes it with the order's own data. */
function closingOf({id, order}: Sent<SaleOrder>, data: unknown): SaleClosing {
  const told = closing(data ?? {})
  return {...told, codigoEmpresa: told.codigoEmpresa || order.company, idTransaccion: told.idTransaccion || id}
}

function readStatus(sale: Sent<SaleOrder>, {hasError, jsonResponse}: ApiResponse): SaleEvidence {
  if (hasError) return {kind: 'nothing', noResponse: true}
  const message = messageOf(jsonResponse)
  const receipt = {...closingOf(sale, jsonResponse.data), message}
  if (receipt.estadoCierre === 'OK') return {kind: 'paid', receipt}
  return isRefusedState(receipt.estadoCierre) ? {kind: 'refused', refusal: {message}} : {kind: 'nothing', message}
}
