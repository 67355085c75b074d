import {openPayments} from '../../../session/payments/openPayments'

const load = 'carga:'

/** A paid load is the person's until the pump has another, also after the app was closed. */
export async function rememberOwnLoad(id: string): Promise<void> {
  const open = openPayments()
  await open.end(({what}) => what.startsWith(load))
  await open.keep({what: load + id, choice: '', id, begunAt: Date.now()})
}

/** Whether the sale that a pump is busy with is this person's; of a payment that was cut off, only the pump can tell. */
export async function isOwnLoad(id: string): Promise<boolean> {
  const open = openPayments()
  return !!((await open.find(load + id)) ?? (await open.find(`venta:${id}`)))
}
