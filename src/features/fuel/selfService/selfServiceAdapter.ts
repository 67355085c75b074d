import {findInHistory, saleAdapterWith, type SaleOrder} from '@/session/payments/saleAdapter'
import {PumpVisit} from '../pump/PumpVisit'

type SelfServiceOrder = SaleOrder & {
  pump: string
  /** The visit that is being paid. Requests under its id do not take the pump from another customer. */
  eventId: string
  /** The chosen amount. */
  pesos: number
}

/** States that only a paid pump has. */
const paidStates = ['AUTORIZADO', 'CARGANDO']

/** The history has a self-service payment only once the tank is full. Until then the pump's state proves it. */
export const selfServiceAdapter = saleAdapterWith<SelfServiceOrder>(async sale => {
  const {id, order} = sale
  const visit = new PumpVisit(order.pump, Date.now(), order.eventId)
  const history = findInHistory(sale)
  await visit.enrol()
  visit.leave()
  const {status} = visit
  if (status?.idTransaccion === id && paidStates.includes(status.idEstado)) {
    // The user may have paid another amount on another phone.
    return {kind: 'paid', ...(status.monto && status.monto !== order.pesos && {total: status.monto})}
  }
  const found = await history
  // A pump that does not respond may be filling the tank.
  return status || found.kind === 'paid' || found.noResponse ? found : {kind: 'nothing'}
})
