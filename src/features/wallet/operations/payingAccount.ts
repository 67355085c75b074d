import {tellFailure} from '@/network/change'
import {wallet} from '../WalletStore'

/** Returns the account that pays, or `undefined` while it is not known. */
export const payingAccount = (isBusiness = false) => (isBusiness ? wallet().businessAccount : wallet().personalAccount)

/** Returns the account that pays. If it is not known, tells the user. */
export async function needPayingAccount(isBusiness?: boolean) {
  const account = payingAccount(isBusiness)
  if (!account) await tellFailure({kind: 'lost'})
  return account
}
