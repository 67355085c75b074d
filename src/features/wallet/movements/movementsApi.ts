import {log} from '../../../platform/log'
import {twoDigits} from '../../../values/dates'
import {readableListOrEmpty, record} from '../../../values/records'
import {heedClosedSession} from '../accountStates/heedClosedSession'
import {askWallet} from '../walletApi'
import {readMovement, type WalletMovement} from '../walletData'
import type {Month} from './MovementsStore'

const readAnswer = record({transacciones: readableListOrEmpty(readMovement)})

/** From the first second of the month to its last. */
export function rangeOf({month, year}: Month) {
  const start = `${year}${twoDigits(month)}`
  const lastDay = new Date(year, month, 0).getDate()
  return {fechaInicio: `${start}01000000`, fechaFin: `${start}${twoDigits(lastDay)}235959`}
}

export async function fetchMovements(cuentaId: string, month: Month): Promise<WalletMovement[] | undefined> {
  const query = {cuentaId, moneda: 'CLP', ...rangeOf(month)}
  const quietly = {showLoading: false, showErrorDialog: false}
  const {code, data} = await askWallet('gateway_cuentas_consultamovimientos', query, quietly)
  heedClosedSession(code)
  if (code !== '200') return undefined
  try {
    return readAnswer(data).transacciones
  } catch (error) {
    log.error('[fetchMovements] error: ', error)
    return undefined
  }
}
