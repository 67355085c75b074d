import {Loadable} from '@/design/loading/Loadable'
import {perUser} from '@/session/perUser'
import {getBanksByContactPhone, type TransferBankAccount} from './bankAccountsApi'

const lists = perUser(() => new Map<string, Loadable<TransferBankAccount[]>>())

/**
 * Returns the stored bank accounts of the user or a contact, whose key is their phone number, or their RUT without one.
 * Each owner has a list of their own, because a late response must not show the accounts of another one: money could go
 * to them.
 */
export function bankAccountsOf(owner: string): Loadable<TransferBankAccount[]> {
  const known = lists().get(owner)
  if (known) return known
  const accounts = new Loadable(() => getBanksByContactPhone(owner))
  lists().set(owner, accounts)
  return accounts
}
