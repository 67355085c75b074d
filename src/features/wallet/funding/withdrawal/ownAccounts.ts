import {userDataState} from '@/session/appState'
import {fetchUserRecord} from '@/session/userRecord'
import {stripRutPunctuation} from '@/values/rut'
import {bankAccountsOf} from '../../bankAccounts/bankAccountsOf'

/** The key of the user's own bank accounts: their phone number, or their RUT if the back end does not tell the number. */
export const ownKey = () => userDataState.phone ?? stripRutPunctuation(userDataState.current.usuario.rut)

/** The user's own bank accounts, to which money can be withdrawn. */
export const ownBankAccounts = () => bankAccountsOf(ownKey())

export async function loadOwnBankAccounts(): Promise<boolean> {
  if (!userDataState.phone) await fetchUserRecord()
  return ownBankAccounts().load()
}
