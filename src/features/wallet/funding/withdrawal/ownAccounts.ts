import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {fetchUserRecord} from '@/session/userRecord'
import {getBanksByContactPhone} from '../../bankAccounts/bankAccountsApi'
import {ContactAccounts} from '../../transfers/ContactAccounts'

/** The user's own bank accounts, to which money can be withdrawn. */
export const ownAccounts = perUser(() => new ContactAccounts(fetchOwn))

/**
 * Loads the accounts, which are stored under the user's number. If that is unknown, the user's record is loaded first.
 */
async function fetchOwn() {
  if (!userDataState.phone) await fetchUserRecord()
  const {phone} = userDataState
  return phone ? getBanksByContactPhone(phone) : undefined
}

export const ownPhone = () => userDataState.phone ?? ''

export const loadOwnBankAccounts = () => ownAccounts().load(ownPhone())
