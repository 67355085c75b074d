import {makeChange, tellUnmade, type Proof, type Unmade} from '@/network/change'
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

/** For a change that shows among the person's accounts. */
const inAccounts = (
  isMade: (accounts: UserAccount[]) => boolean,
  found?: UserAccount[],
): Proof<true, UserAccount[]> => ({
  look: () => bills().refreshAccounts(found),
  shows: accounts => isMade(accounts),
})

const has = (accounts: UserAccount[], id: string) => accounts.some(({userAccountId}) => userAccountId === id)

/** Looks for an account that the person has not kept; where something is owed, the back end keeps it at once. */
export const lookForAccount = (request: Omit<DebtQueryRequest, 'type'>) =>
  makeChange(() => fetchCurrentDebt({type: 'debt', ...request}), 'anyResponse', {showLoader: false})

/** Keeps accounts that were found. */
export const keepAccounts = (found: UserAccount[]) =>
  makeChange(
    () => saveAccounts(found.map(account => account.toRecord())),
    inAccounts(accounts => found.every(({userAccountId}) => has(accounts, userAccountId)), found),
  )

export const renameAccount = (id: string, alias: string) =>
  makeChange(
    () => editUserAccountAlias(id, alias),
    inAccounts(accounts => accounts.some(account => account.userAccountId === id && account.alias === alias)),
  )

export const deleteAccount = (id: string, options?: {showLoader: boolean}) =>
  makeChange(
    () => deleteUserAccountsById(id),
    inAccounts(accounts => !has(accounts, id)),
    options,
  )

export const tellAccountUnchanged = (answer: Unmade, whether: string) =>
  tellUnmade(answer, {
    ...problem,
    whether,
    next: 'Cuando tengas conexión, actualiza tus cuentas para verlo.',
  })
