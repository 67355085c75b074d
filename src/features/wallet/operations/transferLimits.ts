import type {TransactionType} from '@/values/enumerations'
import {withThousandsDots} from '@/values/thousands'
import type {AmountLimit} from '../walletData'
import {wallet} from '../WalletStore'

/** Returns the account that pays. Only the personal account can pay other wallets. */
export const payingAccount = (isToWallet: boolean) =>
  (isToWallet ? wallet().personalAccount : undefined) ?? wallet().account

type Destination = {isToWallet?: boolean; /** The first transfer to this bank account. */ isNew?: boolean}

function limitsFor(type: TransactionType, {isToWallet, isNew}: Destination): Pick<AmountLimit, 'minimo' | 'maximo'> {
  const {home, limits} = wallet()
  if (!home) return {minimo: 1, maximo: 500_000}
  if (isToWallet) return limits.transferenciasinternas
  const {minimo, maximo} = type === 'withdrawal' ? limits.tefCuentaPropia : limits.tefTercero
  const {firstMax} = limits.tefTercero
  return {minimo, maximo: isNew && firstMax ? Math.min(firstMax, maximo) : maximo}
}

/** Returns why the amount can't be transferred, or an empty text when it can. */
export function complaintAboutTransfer(pesos: number, type: TransactionType, destination: Destination): string {
  const {minimo, maximo} = limitsFor(type, destination)
  const verb = type === 'withdrawal' ? 'retirar' : 'pagar'
  if (pesos < minimo) return `El monto mínimo para ${verb} es $ ${withThousandsDots(minimo)}`
  if (pesos > maximo) return `Monto máximo permitido $ ${withThousandsDots(maximo)}`
  const {cuentaId, cuentaSaldo} = payingAccount(!!destination.isToWallet)
  if (!cuentaId) return 'No pudimos cargar tu saldo'
  return pesos > cuentaSaldo ? 'No tienes saldo suficiente  ' : ''
}
