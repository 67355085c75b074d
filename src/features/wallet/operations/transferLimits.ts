import type {TransactionType} from '@/values/enumerations'
import {withThousandsDots} from '@/values/thousands'
import type {AmountLimit} from '../walletData'
import {wallet} from '../WalletStore'
import {payingAccount} from './payingAccount'

type Transfer = {
  /** The money comes from the business account. */
  isBusiness?: boolean
  isToWallet?: boolean
  /** The first transfer to this bank account. */
  isNew?: boolean
}

function limitsFor(type: TransactionType, {isToWallet, isNew}: Transfer): Pick<AmountLimit, 'minimo' | 'maximo'> {
  const {home, limits} = wallet()
  if (!home) return {minimo: 1, maximo: 500_000}
  if (isToWallet) return limits.transferenciasinternas
  const {minimo, maximo} = type === 'withdrawal' ? limits.tefCuentaPropia : limits.tefTercero
  const {firstMax} = limits.tefTercero
  return {minimo, maximo: isNew && firstMax ? Math.min(firstMax, maximo) : maximo}
}

/** Returns why the amount can't be transferred, or an empty text when it can. */
export function complaintAboutTransfer(pesos: number, type: TransactionType, transfer: Transfer): string {
  const {minimo, maximo} = limitsFor(type, transfer)
  const verb = type === 'withdrawal' ? 'retirar' : 'pagar'
  if (pesos < minimo) return `El monto mínimo para ${verb} es $ ${withThousandsDots(minimo)}`
  if (pesos > maximo) return `Monto máximo permitido $ ${withThousandsDots(maximo)}`
  const account = payingAccount(transfer.isBusiness)
  if (!account) return 'No pudimos cargar tu saldo'
  return pesos > account.cuentaSaldo ? 'No tienes saldo suficiente  ' : ''
}
