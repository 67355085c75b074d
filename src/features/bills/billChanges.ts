import {makeChange, tellUnmade, type Proof, type Unmade} from '@/network/change'
import {lacks} from '@/values/records'
import {
  deleteUserAccountsById,
  editUserAccountAlias,
  fetchCurrentDebt,
  saveAccounts,
  type DebtQueryRequest,
} from './billsApi'
import {bills} from './BillsStore'
import {problem} from './showProblem'
import type {UserAccount} from './UserAccount'

/** Checks in the list of accounts whether a change was made. */
const inAccounts = (
  isMade: (accounts: UserAccount[]) => boolean | undefined,
  found?: UserAccount[],
): Proof<true, UserAccount[]> => ({
  before: bills().accounts,
  look: () => bills().refreshAccounts(found),
  shows: accounts => isMade(accounts),
})

const has = (accounts: UserAccount[], id: string) => accounts.some(({userAccountId}) => userAccountId === id)

/** Requests the debt of an account that is not saved. The back end saves it at once when there is a debt. */
export const lookForAccount = (request: Omit<DebtQueryRequest, 'type'>) =>
  makeChange(() => fetchCurrentDebt({type: 'debt', ...request}), 'anyResponse', {showLoader: false})

export function keepAccounts(found: UserAccount[]) {
  // The list of accounts may be loaded first, and brings back the former aliases of accounts that were saved before.
  const records = found.map(account => account.toRecord())
  return makeChange(
    () => saveAccounts(records),
    inAccounts(accounts => found.every(({userAccountId}) => has(accounts, userAccountId)), found),
  )
}

export const renameAccount = (id: string, alias: string) =>
  makeChange(
    () => editUserAccountAlias(id, alias),
    inAccounts(accounts => accounts.some(account => account.userAccountId === id && account.alias === alias)),
  )

export const deleteAccount = (id: string, options?: {showLoader: boolean}) =>
  makeChange(
    () => deleteUserAccountsById(id),
    inAccounts(() => lacks(bills().listed, ({convenio_id_usuario_id_identifier_value: listed}) => listed === id)),
    options,
  )

export const tellAccountUnchanged = (answer: Unmade, whether: string) =>
  tellUnmade(answer, {
    ...problem,
    whether,
    next: 'Actualiza tus cuentas para verlo.',
  })
