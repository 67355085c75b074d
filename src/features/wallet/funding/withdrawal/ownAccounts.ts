import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {fetchUserRecord} from '@/session/userRecord'
import {getBanksByContactPhone} from '../../bankAccounts/bankAccountsApi'
import {ContactAccounts} from '../../transfers/ContactAccounts'

/** The user's own accounts at banks: money can be withdrawn to them. */
export const ownAccounts = perUser(() => new ContactAccounts(fetchOwn))

/** They are kept under the user's number. While that is not known, each attempt asks for the user's record first. */
async function fetchOwn() {
  if (!userDataState.phone) await fetchUserRecord()
  const {phone} = userDataState
  return phone ? getBanksByContactPhone(phone) : undefined
}

export const ownPhone = () => userDataState.phone ?? ''

export const loadOwnBankAccounts = () => ownAccounts().load(ownPhone())
