import {postOrder, type ApiResponse} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import {codeIn, messageOf, type Json} from '@/network/http'
import {log} from '@/platform/log'
import {PaymentType} from '@/values/enumerations'
import {or, orUnreadable, real, looseRecord as record, text, type Read} from '@/values/records'
import {userDataState} from '../appState'
import type {OutcomeOfOne} from './payment'
import {isForAttendant, type PaymentMethod} from './paymentMethods'
import type {PaymentState, PaymentAdapter, Sent} from './paymentAdapter'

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

const accepted = record({codigoRespuesta: text, numeroProceso: or(text, '')})
const acceptedCode = '3'

const closing = record({
  estadoCierre: or(text, ''),
  codigoEmpresa: orUnreadable(text, ''),
  tipoOrigen: orUnreadable(text, ''),
  idTransaccion: orUnreadable(text, ''),
  /** Milliseconds since 1970. */
  fechaTx: orUnreadable(real, 0),
})

/** How a sale was closed: with it its receipt can be had. */
export type SaleClosing = Read<typeof closing> & {/** What the back end says to that. */ message?: string}
export type SaleRefusal = {
  message: string
  /** What the order was turned down with; nothing where the bank did it. */ code?: string
}
export type SaleOutcome = OutcomeOfOne<SaleClosing, SaleRefusal>
type State = PaymentState<SaleClosing, SaleRefusal>

export type SaleOrder = {
  /** Whose sale it is. */
  company: string
  body: Json
}

export const nameOfSale = (id: string) => `venta:${id}`

/**
 * A sale that waits at a pump or a till, under the id that it has there: the back end takes the money of each once. With
 * the number in its answer the payment is followed; who has none can only find out whether it is paid.
 */
export const saleAdapterWith = <Order extends SaleOrder>(
  findPaid: (sale: Sent<Order>) => Promise<{total?: number} | undefined>,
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
    const paid = await findPaid(sale)
    if (!paid) return {kind: 'untold'}
    return {kind: 'paid', receipt: closingOf(sale, {estadoCierre: 'OK'}), ...paid}
  },
})

export async function findInHistory({id, order}: Sent<SaleOrder>) {
  const sale = {codigoTx: id, codigoEmpresa: order.company}
  const {hasError, jsonResponse} = await postOrder(paths.transactionDetail, sale)
  return !hasError && codeIn(jsonResponse) === '200' ? {} : undefined
}

/** What is paid there stands in the person's history at once. */
export const saleAdapter = saleAdapterWith(findInHistory)

function readPosting({hasError, statusCode, jsonResponse}: ApiResponse): State {
  const message = messageOf(jsonResponse)
  const code = codeIn(jsonResponse)
  const refused = {kind: 'refused', refusal: {message, code}} as const
  if (hasError) return statusCode === 400 && message ? refused : {kind: 'silent'}
  // The order was heard, and turned down without a code of its own.
  if (code.startsWith('4')) return refused
  if (code.startsWith('5')) return {kind: 'silent'}
  try {
    const {codigoRespuesta, numeroProceso} = accepted(jsonResponse.data)
    if (codigoRespuesta !== acceptedCode) return refused
    if (numeroProceso) return {kind: 'running', handle: numeroProceso, message}
  } catch (error) {
    log.error('[saleAdapter] unreadable answer ', error)
  }
  return {kind: 'silent'}
}

/** What is not told of a closing is known of its sale. */
function closingOf({id, order}: Sent<SaleOrder>, data: unknown): SaleClosing {
  const told = closing(data ?? {})
  return {...told, codigoEmpresa: told.codigoEmpresa || order.company, idTransaccion: told.idTransaccion || id}
}

function readStatus(sale: Sent<SaleOrder>, {hasError, statusCode, jsonResponse}: ApiResponse): State {
  if (hasError) return {kind: 'silent'}
  const message = messageOf(jsonResponse)
  if (statusCode !== 200) return {kind: 'running', message}
  try {
    const receipt = {...closingOf(sale, jsonResponse.data), message}
    if (!receipt.estadoCierre && codeIn(jsonResponse) !== '200') return {kind: 'running', message}
    return receipt.estadoCierre === 'OK' ? {kind: 'paid', receipt} : {kind: 'refused', refusal: {message}}
  } catch (error) {
    log.error('[saleAdapter] unreadable closing ', error)
    return {kind: 'silent'}
  }
}
