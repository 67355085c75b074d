import {stripRutPunctuation} from '../../../values/rut'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {wallet} from '../WalletStore'
import {executeWalletOutflow, type OutflowOutcome} from './executeWalletOutflow'

type BankTransfer = {
  type: 'tef' | 'tefNewContact' | 'withdrawal'
  account: TransferBankAccount
  /** Under which the account is kept. */
  phone: string
  pesos: number
  comment: string
}

/** From the chosen account of the wallet to one at a bank. */
export const sendToBankAccount = ({type, account, phone, pesos, comment}: BankTransfer): Promise<OutflowOutcome> =>
  executeWalletOutflow({
    type,
    operation: 'gateway_egresoscca_crear',
    what: `${wallet().account.cuentaId}:${account.idBanco}:${account.numeroCuenta}`,
    pesos,
    bank: account.banco,
    data: {
      contactoId: phone,
      cuentaId: wallet().account.cuentaId,
      localOExterior: 'L',
      ccaCuenta: account.numeroCuenta,
      ccaBanco: account.idBanco,
      ccaNombreBanco: account.banco,
      ccaEmail: account.mail,
      ccaUsuarioNombre: account.nombre,
      comentario: comment,
      ccaCuentaTipo: account.tipoCuentaId,
      ccaRut: stripRutPunctuation(account.rut),
      tipoAutorizador: 'PERSONAS',
      esCuentaPersonal: type === 'withdrawal',
    },
  })
