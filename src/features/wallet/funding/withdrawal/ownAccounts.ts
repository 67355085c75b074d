import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {ContactAccounts} from '../../transfers/ContactAccounts'

/** The person's own accounts at banks: money can be withdrawn to them. */
export const ownAccounts = perUser(() => new ContactAccounts())

/** Under which their accounts are kept; empty while it is not known. */
export const ownPhone = () => userDataState.phone ?? ''

export const loadOwnBankAccounts = () => ownAccounts().load(ownPhone())
