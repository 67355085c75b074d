import type {TransactionType} from '../../../values/enumerations'
import {withThousandsDots} from '../../../values/thousands'
import type {AmountLimit} from '../walletData'
import {wallet} from '../WalletStore'

/** What the money leaves: only the person's own account pays other wallets. */
export const payingAccount = (isToWallet: boolean) =>
  (isToWallet ? wallet().personalAccount : undefined) ?? wallet().account

function limitsFor(type: TransactionType, isToWallet: boolean): Pick<AmountLimit, 'minimo' | 'maximo'> {
  const {home, limits} = wallet()
  if (!home) return {minimo: 1, maximo: 500_000}
  if (isToWallet) return limits.transferenciasinternas
  return type === 'withdrawal' ? limits.tefCuentaPropia : limits.tefTercero
}

/** Why so much cannot leave the account; empty when it can. */
export function complaintAboutTransfer(pesos: number, type: TransactionType, isToWallet = false): string {
  const {minimo, maximo} = limitsFor(type, isToWallet)
  const verb = type === 'withdrawal' ? 'retirar' : 'pagar'
  if (pesos < minimo) return `El monto mínimo para ${verb} es $ ${withThousandsDots(minimo)}`
  if (pesos > maximo) return `Monto máximo permitido $ ${withThousandsDots(maximo)}`
  return pesos > payingAccount(isToWallet).cuentaSaldo ? 'No tienes saldo suficiente  ' : ''
}
