import {openPayments} from '../../../session/payments/openPayments'
import {PumpVisit} from '../pump/PumpVisit'

const load = 'carga:'

/** A paid load is the person's until the pump has another, also after the app was closed. */
export async function rememberOwnLoad(id: string): Promise<void> {
  const open = openPayments()
  await open.end(({what}) => what.startsWith(load))
  await open.keep({what: load + id, choice: '', id, begunAt: Date.now()})
}

/** A pump that has been paid waits for whoever has paid it, and then fills their tank. */
export const isTaken = (idEstado: string) => ['CARGANDO', 'VENTA_PENDIENTE_DE_PAGO', 'AUTORIZADO'].includes(idEstado)

/** Whether it has been paid for this sale. */
export async function isPumpPaid(code: string, id: string): Promise<boolean> {
  const visit = new PumpVisit(code)
  await visit.enrol()
  visit.leave()
  return !!visit.status && visit.status.idTransaccion === id && isTaken(visit.status.idEstado)
}

/** Whether the sale that a pump is busy with is this person's; of a payment that was cut off, only the pump can tell. */
export async function isOwnLoad(id: string): Promise<boolean> {
  const open = openPayments()
  return !!((await open.find(load + id)) ?? (await open.find(`venta:${id}`)))
}
