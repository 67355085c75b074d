import {openPayments} from '@/session/payments/openPayments'
import {nameOfSale} from '@/session/payments/saleAdapter'
import {loading, waitsForPayment} from '../pump/pumpRecords'

const load = 'surtidor:'

/** Stores that the user has paid this load, so that they find it again after closing the app. */
export async function rememberOwnLoad(id: string): Promise<void> {
  const open = openPayments()
  await open.end(({what}) => what.startsWith(load))
  await open.note(load + id)
}

/** Returns whether a customer is using the pump, or has paid to use it. */
export const isOccupied = (idEstado: string) => [loading, waitsForPayment, 'AUTORIZADO'].includes(idEstado)

/** Returns whether the pump's current sale belongs to this user, also when their payment has no known result yet. */
export async function isOwnLoad(id: string): Promise<boolean> {
  const open = openPayments()
  return !!((await open.find(load + id)) ?? (await open.find(nameOfSale(id))))
}
