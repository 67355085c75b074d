import {OrvelToastController} from '@/design/toast'
import {keepAccounts, tellAccountUnchanged} from './billChanges'
import {bills} from './BillsStore'
import {showBillsHome} from './openBillPayment'
import type {UserAccount} from './UserAccount'

/** The tabs of the home stay free. */
const tell = (message: string, type: 'success' | 'error') => OrvelToastController.show(message, type, 2, {isLow: true})

const tellRefusal = (reason: string) => tell(reason || 'No fue posible guardar tus cuentas', 'error')

/** Keeps accounts that were found, and shows them among the person's own. False when they could not be kept. */
export async function saveFoundAccounts(
  accounts: UserAccount[],
  tellRefused: (reason: string) => unknown = tellRefusal,
): Promise<boolean> {
  const answer = await keepAccounts(accounts)
  if (answer.kind === 'answer') {
    bills().addAccounts(accounts)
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
