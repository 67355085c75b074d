import {openRoute} from '../../../../design/navigation'
import {loadOwnBankAccounts} from './ownAccounts'

/** From the account that is chosen, once the person's own bank accounts are known. */
export async function openWithdrawalForAccount(): Promise<void> {
  await loadOwnBankAccounts()
  openRoute('/orvelpay/retiro/banco')
}
