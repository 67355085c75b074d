import {Loadable} from '@/design/loading/Loadable'
import {perUser} from '@/session/perUser'
import {getBanksByContactPhone, type TransferBankAccount} from '../bankAccounts/bankAccountsApi'

/** The bank accounts that are kept for the contact whom the person is looking at. */
export class ContactAccounts {
  readonly accounts: Loadable<TransferBankAccount[]>
  private phone = ''

  constructor(fetch = getBanksByContactPhone) {
    this.accounts = new Loadable(() => fetch(this.phone))
  }

  load(phone: string): Promise<boolean> {
    // Nobody shall see, and pay, the accounts of somebody else.
    if (phone !== this.phone) this.accounts.forget()
    this.phone = phone
    return this.accounts.load()
  }
}

export const contactAccounts = perUser(() => new ContactAccounts())

/** What is said where they could not be loaded. */
export const accountsFailure = {
  title: 'No pudimos sincronizar las cuentas bancarias.',
  text: 'Por favor inténtalo más tarde.',
}
