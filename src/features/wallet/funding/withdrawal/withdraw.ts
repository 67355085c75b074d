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

/** From over the list of the accounts that are there already. */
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

/** To an account that is kept. */
export const withdrawTo = (account: TransferBankAccount) =>
  openBankTransfer({...withdrawalTo(account), edit: openBankForm}, texts)

/** To an account that the person has just typed. */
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
