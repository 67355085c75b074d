import {openPayments} from '@/session/payments/openPayments'
import {recall} from '@/session/payments/recall'
import {outflowAdapter, outflowPrefix, type OutflowOrder} from './outflowAdapter'

/**
 * Requests the state of transfers to new accounts that the app has stopped following: their adapter stores the account
 * of each one that has arrived. That payment stays open, because a user who repeats it still has to learn of its end.
 */
export async function storeLateAccounts(): Promise<void> {
  for (const {what, order} of await openPayments().all()) {
    if (!what.startsWith(outflowPrefix) || !(order as OutflowOrder | null)?.newAccount) continue
    await recall(outflowAdapter, what, {seconds: 0, mayForget: ({kind}) => kind === 'refused'})
  }
}
