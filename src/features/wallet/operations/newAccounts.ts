import {log} from '@/platform/log'
import {openPayments} from '@/session/payments/openPayments'
import {recall} from '@/session/payments/recall'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {keepBankAccount} from '../bankAccounts/changeBankAccount'
import {keepTransferContact} from '../contacts/keepTransferContact'
import {synchroniseContacts} from '../contacts/openContacts'
import {outflowAdapter, outflowPrefix, type OutflowOrder} from './outflowAdapter'

/** A newly typed bank account. It is stored after the first transfer to it has arrived. */
export type NewAccount = {
  account: TransferBankAccount
  /** The owner's phone number, or their RUT without one. */
  owner: string
  /** The owner is added to the contacts, too. */
  isOfNewContact?: boolean
}

type Transfer = Pick<OutflowOrder, 'type' | 'newAccount'>

/** Stores the account of a successful transfer, if it is new. */
export async function storeNewAccount({type, newAccount}: Transfer): Promise<void> {
  try {
    if (newAccount) await store(newAccount)
  } catch (error) {
    log.error('[insertOrUpdateLocalContactIntoLocalDB] error=> ', error)
  }
  // This may be the contact's first bank account, which the contacts have to show.
  if (type !== 'withdrawal') await synchroniseContacts()
}

async function store({account, owner, isOfNewContact}: NewAccount) {
  const {alias, nombre, mail} = account
  if (isOfNewContact) await keepTransferContact({name: alias || nombre, key: owner, mail})
  await keepBankAccount({account, owner})
}

/**
 * Stores the new accounts of transfers that have arrived since the app was closed or stopped waiting. The payments stay
 * open: a user who repeats one still has to learn that it has arrived.
 */
export async function storeLateAccounts(): Promise<void> {
  for (const attempt of await openPayments().all()) {
    const {what} = attempt
    const order = attempt.order as OutflowOrder | null
    if (!what.startsWith(outflowPrefix) || !order?.newAccount) continue
    let hasArrived = false
    const takes = ({kind}: {kind: string}) => {
      hasArrived = kind === 'paid'
      return false
    }
    await recall(outflowAdapter, what, {seconds: 0, takes})
    if (!hasArrived) continue
    await openPayments().changeOrder(attempt, {...order, newAccount: undefined})
    await storeNewAccount(order)
  }
}
