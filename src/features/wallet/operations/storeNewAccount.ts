import {log} from '@/platform/log'
import {openPayments} from '@/session/payments/openPayments'
import type {Sent} from '@/session/payments/paymentAdapter'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {keepBankAccount} from '../bankAccounts/changeBankAccount'
import {keepTransferContact} from '../contacts/keepTransferContact'
import {synchroniseContacts} from '../contacts/openContacts'
import type {OutflowOrder} from './outflowAdapter'

/** A newly typed bank account. It is stored after the first transfer to it has arrived. */
export type NewAccount = {
  account: TransferBankAccount
  /** The owner's phone number, or their RUT without one. */
  owner: string
  /** The owner is added to the contacts, too. */
  isOfNewContact?: boolean
}

/**
 * Stores the account of a transfer that has arrived, if it is new. `pin` authorised the transfer: another PIN page would
 * cover its receipt.
 */
export async function storeNewAccount(transfer: Sent<OutflowOrder>, pin?: string): Promise<void> {
  const {order} = transfer
  const {type, newAccount} = order
  if (!newAccount) return
  // Removed first, because another request may already find out the same, and the payment may stay open.
  order.newAccount = undefined
  await openPayments().changeOrder(transfer, order)
  try {
    await store(newAccount, pin)
  } catch (error) {
    log.error('[insertOrUpdateLocalContactIntoLocalDB] error=> ', error)
  }
  // This may be the contact's first bank account, which the contacts have to show.
  if (type !== 'withdrawal') await synchroniseContacts()
}

async function store({account, owner, isOfNewContact}: NewAccount, pin: string | undefined) {
  const {alias, nombre, mail} = account
  if (isOfNewContact) await keepTransferContact({name: alias || nombre, key: owner, mail})
  await keepBankAccount({account, owner, pin})
}
