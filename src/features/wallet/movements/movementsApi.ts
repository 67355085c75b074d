import {resultOf} from '@/network/operation'
import {list, or, record} from '@/values/records'
import {heedClosedSession} from '../accountStates/heedClosedSession'
import {askGateway} from '../walletApi'
import {readMovement, type WalletMovement} from '../walletData'
import {walletDay} from '../walletDays'
import type {Month} from './MovementsStore'

/** The wallet leaves out an empty list. */
const readAnswer = record({transacciones: or(list(readMovement), [])})

/**
 * Returns the range of a month with one more day on each side: the wallet counts days in Chile's time, which may not be
 * the phone's.
 */
const rangeOf = ({month, year}: Month) => ({
  fechaInicio: `${walletDay(new Date(year, month - 1, 0))}000000`,
  fechaFin: `${walletDay(new Date(year, month, 1))}235959`,
})

export const isIn =
  ({month, year}: Month) =>
  ({transaccionFechaDatetime: time}: WalletMovement) =>
    time.getMonth() + 1 === month && time.getFullYear() === year

export async function fetchMovements(cuentaId: string, month: Month): Promise<WalletMovement[] | undefined> {
  const query = {cuentaId, moneda: 'CLP', ...rangeOf(month)}
  const read = (data: unknown) => readAnswer(data).transacciones.filter(isIn(month))
  return resultOf(heedClosedSession(await askGateway('gateway_cuentas_consultamovimientos', query, read)))
}
