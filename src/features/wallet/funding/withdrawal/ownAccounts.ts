import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {ContactAccounts} from '../../transfers/ContactAccounts'

/** The person's own accounts at banks: money can be withdrawn to them. */
export const ownAccounts = perUser(() => new ContactAccounts())

export const ownPhone = () => String(userDataState.current.usuario.telefono)

export const loadOwnBankAccounts = () => ownAccounts().load(ownPhone())
