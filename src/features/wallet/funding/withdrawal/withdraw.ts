import {openRoute, returnToRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import type {TransferBankAccount} from '../../bankAccounts/bankAccountsApi'
import {openBankTransfer} from '../../operations/openBankTransfer'
import {logWalletView} from '../../walletEvents'
import type {WithdrawalSource} from '../routes'
import {loadOwnBankAccounts, ownKey} from './ownAccounts'

export function openBankForm(source?: WithdrawalSource): void {
  AmplitudService.logEvent('agregarCuentaRetiroTef')
  openRoute('/orvelpay/retiro/banco/nueva', source)
}

/** Opens the form for a new account from the list of stored ones. */
export function addToList(source?: WithdrawalSource): void {
  openBankForm(source)
  logWalletView(138, 'agregarCuentaRetiro', 'Agregar Cuenta Retiro')
}

const texts = {title: '¿Cuánto quieres retirar?', buttonLabel: 'Retirar'}

const withdrawalTo = (account: TransferBankAccount, source?: WithdrawalSource) => ({
  type: 'withdrawal' as const,
  ...source,
  account,
  phone: userDataState.phone ?? '',
  startAgain() {
    returnToRoute('/orvelpay/retiro/banco', source)
    void loadOwnBankAccounts()
  },
})

/** Opens a withdrawal to a stored account. */
export const withdrawTo = (account: TransferBankAccount, source?: WithdrawalSource) =>
  openBankTransfer(
    {...withdrawalTo(account, source), edit: () => openRoute('/orvelpay/retiro/banco/nueva', source)},
    texts,
  )

/** Opens a withdrawal to a new account, which is stored afterwards. */
export const withdrawToNewAccount = (account: TransferBankAccount, source?: WithdrawalSource) =>
  openBankTransfer({...withdrawalTo(account, source), newAccount: {account, owner: ownKey()}, edit() {}}, texts)
