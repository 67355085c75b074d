import {openPayments} from '@/session/payments/openPayments'
import {nameOfSale} from '@/session/payments/saleAdapter'
import {fillsTank, waitsForPayment} from '../pump/pumpRecords'

const paidPumpPrefix = 'surtidor:'

/** Stores that the user has paid this refuelling, so that they find it again after closing the app. */
export async function rememberOwnRefuelling(id: string): Promise<void> {
  const open = openPayments()
  await open.end(({what}) => what.startsWith(paidPumpPrefix))
  await open.note(paidPumpPrefix + id)
}

/** Returns whether a customer is using the pump, or has paid to use it. */
export const isOccupied = (idEstado: string) => [fillsTank, waitsForPayment, 'AUTORIZADO'].includes(idEstado)

/** Returns whether the pump's current sale belongs to this user, also when their payment has no known result yet. */
export async function isOwnRefuelling(id: string): Promise<boolean> {
  const open = openPayments()
  return !!((await open.find(paidPumpPrefix + id)) ?? (await open.find(nameOfSale(id))))
}
