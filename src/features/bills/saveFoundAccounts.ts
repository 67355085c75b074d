import {OrvelToastController} from '@/design/toast'
import {keepAccounts, tellAccountUnchanged} from './billChanges'
import {bills} from './BillsStore'
import {showBillsHome} from './openBillPayment'
import type {UserAccount} from './UserAccount'

/** Shows a toast low on the page, so that it does not cover the home's tabs. */
const tell = (message: string, type: 'success' | 'error') => OrvelToastController.show(message, type, 2, {isLow: true})

const tellRefusal = (reason: string) => tell(reason || 'No fue posible guardar tus cuentas', 'error')

/** Saves accounts that were found, and shows them in the user's list. Returns `false` when they were not saved. */
export async function saveFoundAccounts(
  accounts: UserAccount[],
  tellRefused: (reason: string) => unknown = tellRefusal,
): Promise<boolean> {
  const answer = await keepAccounts(accounts)
  if (answer.kind === 'answer') {
    bills().addAccounts(accounts)
    // The search does not tell whether an account is being paid, or was paid recently.
    void bills().reloadDebts(accounts)
    showSavedAccounts(accounts.length)
    return true
  }
  showBillsHome()
  if (answer.kind === 'refused') tellRefused(answer.message)
  else void tellAccountUnchanged(answer, accounts.length === 1 ? 'tu cuenta se guardó' : 'tus cuentas se guardaron')
  return false
}

export function showSavedAccounts(count = 1): void {
  showBillsHome()
  tell(count === 1 ? 'Cuenta guardada' : 'Cuentas guardadas', 'success')
}
