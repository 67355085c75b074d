import {openPayments} from '@/session/payments/openPayments'
import {nameOfSale} from '@/session/payments/saleAdapter'

const load = 'surtidor:'

/** A paid load is the person's until the pump has another, also after the app was closed. */
export async function rememberOwnLoad(id: string): Promise<void> {
  const open = openPayments()
  await open.end(({what}) => what.startsWith(load))
  await open.note(load + id)
}

/** A pump that has been paid waits for whoever has paid it, and then fills their tank. */
export const isTaken = (idEstado: string) => ['CARGANDO', 'VENTA_PENDIENTE_DE_PAGO', 'AUTORIZADO'].includes(idEstado)

/** Whether the sale that a pump is busy with is this person's; of a payment that was cut off, only the pump can tell. */
export async function isOwnLoad(id: string): Promise<boolean> {
  const open = openPayments()
  return !!((await open.find(load + id)) ?? (await open.find(nameOfSale(id))))
}
