import {Loadable} from '@/design/loading/Loadable'
import {perUser} from '@/session/perUser'
import {getBanksByContactPhone, type TransferBankAccount} from '../bankAccounts/bankAccountsApi'

/** The stored bank accounts of the contact on the screen. */
export class ContactAccounts {
  readonly accounts: Loadable<TransferBankAccount[]>
  private phone = ''

  constructor(fetch = getBanksByContactPhone) {
    this.accounts = new Loadable(() => fetch(this.phone))
  }

  load(phone: string): Promise<boolean> {
    // The accounts of another contact must not be shown, or money could go to them.
    if (phone !== this.phone) this.accounts.forget()
    this.phone = phone
    return this.accounts.load()
  }
}

export const contactAccounts = perUser(() => new ContactAccounts())
