import {OrvelToastController} from '../../design/toast'
import {showWaiting} from '../../design/waiting'
import {logHomeScreenView} from './billEvents'
import {saveAccounts} from './billsApi'
import {bills} from './BillsStore'
import {showBillsHome} from './openBillPayment'
import type {UserAccount} from './UserAccount'

/** Keeps accounts that were found, and shows them among the person's own. False when they could not be kept. */
export async function saveFoundAccounts(accounts: UserAccount[]): Promise<boolean> {
  const stopWaiting = showWaiting()
  const {kind} = await saveAccounts(accounts.map(account => account.toRecord())).finally(stopWaiting)
  if (kind === 'answer') {
    await showSavedAccounts(accounts)
    return true
  }
  showBillsHome()
  OrvelToastController.show('No fue posible guardar tus cuentas', 'error', 2)
  return false
}

/** The same for accounts that the back end has kept already. */
export async function showSavedAccounts(accounts: UserAccount[]): Promise<void> {
  const stopWaiting = showWaiting()
  await bills().takeSavedAccounts(accounts).finally(stopWaiting)
  showBillsHome()
  logHomeScreenView()
  OrvelToastController.show(accounts.length === 1 ? 'Cuenta guardada' : 'Cuentas guardadas', 'success', 2)
}
