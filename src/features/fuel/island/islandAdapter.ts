import {AppConfig} from '@/network/endpoints'
import type {Json} from '@/network/http'
import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import type {SaleClosing, SaleRefusal} from '@/session/payments/saleAdapter'
import {askIslandPayment, sendIslandPayment} from './islandApi'

type IslandOrder = {
  body: Json
  /** Id under which the history finds the receipt. */
  company: string
  receipt: string
}

export const nameOfIslandSale = (id: string) => `isla:${id}`

/** A sale of the attendant's terminal. The payment engine takes the money of each sale once. */
export const islandAdapter: PaymentAdapter<IslandOrder, SaleClosing, SaleRefusal> = {
  idOf: 'item',
  isOnce: true,
  seconds: 60,
  every: AppConfig.paymentPollPeriodMs,
  post: (order, id) => sendIslandPayment({...order.body, transaccion_id: id}),
  async ask({id, order}) {
    const state = await askIslandPayment(id)
    if (state.kind !== 'paid') return state
    const {company: codigoEmpresa, receipt: idTransaccion} = order
    const closing = {codigoEmpresa, idTransaccion, tipoOrigen: 'COMBUSTIBLE_VENTAISLA', fechaTx: 0}
    return {kind: 'paid', receipt: {estadoCierre: 'OK', ...closing}}
  },
}
