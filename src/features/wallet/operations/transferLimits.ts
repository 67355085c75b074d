import type {TransactionType} from '../../../values/enumerations'
import {withThousandsDots} from '../../../values/thousands'
import type {AmountLimit} from '../walletData'
import {wallet} from '../WalletStore'

type Limits = Pick<AmountLimit, 'minimo' | 'maximo'>

function limitsForOperation(type: TransactionType, isToWallet: boolean): Limits {
  const {home, limits, accounts} = wallet()
  const usual = {minimo: 1, maximo: 500_000}
  if (!home) return usual
  if (isToWallet || type === 'pay') return limits.transferenciasinternas
  if (type === 'tef' || type === 'tefNewContact') return limits.tefTercero
  if (type === 'withdrawal') return limits.tefCuentaPropia
  if (type === 'charge') return limits.recargas
  return type === 'payToPerson' ? {minimo: 1, maximo: accounts[0]?.saldoMaximo ?? 1_000_000} : usual
}

export const amountHint = 'Ingresa un monto'

/** Why so much cannot leave the chosen account; empty when it can. */
export function complaintAboutTransfer(pesos: number, type: TransactionType, isToWallet = false): string {
  const {minimo, maximo} = limitsForOperation(type, isToWallet)
  const verb = type === 'withdrawal' ? 'retirar' : 'pagar'
  if (pesos < minimo) return `El monto mínimo para ${verb} es $ ${withThousandsDots(minimo)}`
  if (pesos > maximo) return `Monto máximo permitido $ ${withThousandsDots(maximo)}`
  return pesos > wallet().account.cuentaSaldo ? 'No tienes saldo suficiente  ' : ''
}
