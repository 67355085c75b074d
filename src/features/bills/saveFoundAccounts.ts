import {OrvelToastController} from '../../design/toast'
import {showWaiting} from '../../design/waiting'
import {saveAccounts} from './billsApi'
import {bills} from './BillsStore'
import {showBillsHome} from './openBillPayment'
import type {UserAccount} from './UserAccount'

/** The tabs of the home stay free. */
const tell = (message: string, type: 'success' | 'error') => OrvelToastController.show(message, type, 2, {isLow: true})

const tellFailure = () => tell('No fue posible guardar tus cuentas', 'error')

/** Keeps accounts that were found, and shows them among the person's own. False when they could not be kept. */
export async function saveFoundAccounts(
  accounts: UserAccount[],
  tellProblem: () => unknown = tellFailure,
): Promise<boolean> {
  const stopWaiting = showWaiting()
  const {kind} = await saveAccounts(accounts.map(account => account.toRecord())).finally(stopWaiting)
  const isSaved = kind === 'answer'
  await (isSaved ? showSavedAccounts(accounts) : showAccounts())
  if (!isSaved) tellProblem()
  return isSaved
}

/** The same for accounts that the back end has kept already. */
export async function showSavedAccounts(accounts: UserAccount[]): Promise<void> {
  const stopWaiting = showWaiting()
  await bills().takeSavedAccounts(accounts).finally(stopWaiting)
  await showAccounts()
  tell(accounts.length === 1 ? 'Cuenta guardada' : 'Cuentas guardadas', 'success')
}

async function showAccounts(): Promise<void> {
  const stopWaiting = showWaiting()
  await bills().loadMissing().finally(stopWaiting)
  showBillsHome()
}
