import {openRoute, returnToRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import type {TransferBankAccount} from '../../bankAccounts/bankAccountsApi'
import {keepBankAccount} from '../../bankAccounts/changeBankAccount'
import {openBankTransfer} from '../../operations/openBankTransfer'
import {logWalletView} from '../../walletEvents'
import {loadOwnBankAccounts, ownAccounts, ownPhone} from './ownAccounts'

export function openBankForm(): void {
  AmplitudService.logEvent('agregarCuentaRetiroTef')
  openRoute('/orvelpay/retiro/banco/nueva')
}

/** Opens the form for a new account from the list of stored ones. */
export function addToList(): void {
  openBankForm()
  logWalletView(138, 'agregarCuentaRetiro', 'Agregar Cuenta Retiro')
}

const texts = {title: '¿Cuánto quieres retirar?', buttonLabel: 'Retirar'}

const withdrawalTo = (account: TransferBankAccount) => ({
  type: 'withdrawal' as const,
  account,
  phone: ownPhone(),
  startAgain() {
    returnToRoute('/orvelpay/retiro/banco')
    void loadOwnBankAccounts()
  },
})

/** Opens a withdrawal to a stored account. */
export const withdrawTo = (account: TransferBankAccount) =>
  openBankTransfer({...withdrawalTo(account), edit: openBankForm}, texts)

/** Opens a withdrawal to a new account, which is stored afterwards. */
export const withdrawToNewAccount = (account: TransferBankAccount) =>
  openBankTransfer(
    {
      ...withdrawalTo(account),
      async keep() {
        const phone = ownPhone()
        if (phone) await keepBankAccount({account, phone, list: ownAccounts()})
      },
      edit() {},
    },
    texts,
  )
