import {findInHistory, saleAdapterWith, type SaleOrder} from '@/session/payments/saleAdapter'
import {PumpVisit} from '../pump/PumpVisit'

type SelfServiceOrder = SaleOrder & {
  pump: string
  /** Of the visit that the person pays on: whoever asks under it again takes the pump from nobody. */
  eventId: string
  /** What is to be loaded. */
  pesos: number
}

/** States that only a paid pump has. */
const paidStates = ['AUTORIZADO', 'CARGANDO']

/** What is paid there stands in the history only once the tank is full: until then the pump tells of it. */
export const selfServiceAdapter = saleAdapterWith<SelfServiceOrder>(async sale => {
  const {id, order} = sale
  const visit = new PumpVisit(order.pump, order.eventId)
  const [inHistory] = await Promise.all([findInHistory(sale), visit.enrol()])
  visit.leave()
  const {status} = visit
  if (status?.idTransaccion !== id || !paidStates.includes(status.idEstado)) return inHistory
  // On another phone the person may have chosen another amount.
  return {kind: 'paid', ...(status.monto && status.monto !== order.pesos && {total: status.monto})}
})
