import {log} from '../../../platform/log'
import {postRequestForBank, type TransferBankAccount} from './bankAccountsApi'

/** Money has reached an account that was typed for it: from now on it is there to choose. */
export async function keepBankAccount(account: TransferBankAccount, phone: string): Promise<void> {
  const isKept = await postRequestForBank({action: 'agregarCuenta', phone, account}, false)
  if (!isKept) log.debug('[addBankAsync] Exception: the wallet has not kept the account')
}
