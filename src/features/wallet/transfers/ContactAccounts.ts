import {makeAutoObservable, runInAction} from 'mobx'
import {perUser} from '../../../session/perUser'
import {latestOnly} from '../../../values/latest'
import {getBanksByContactPhone, type TransferBankAccount} from '../bankAccounts/bankAccountsApi'

/** The bank accounts that are kept for the contact whom the person is looking at. */
export class ContactAccounts {
  phone = ''
  accounts: TransferBankAccount[] | 'failed' | undefined = undefined
  private readonly latest = latestOnly()

  constructor(private readonly fetch = getBanksByContactPhone) {
    makeAutoObservable<this, 'latest' | 'fetch'>(this, {latest: false, fetch: false}, {autoBind: true})
  }

  async load(phone = this.phone): Promise<void> {
    // Nobody shall see, and pay, the accounts of somebody else.
    if (phone !== this.phone) this.accounts = undefined
    this.phone = phone
    const accounts = await this.latest(this.fetch(phone))
    if (accounts) runInAction(() => (this.accounts = accounts === 'unasked' ? (this.accounts ?? 'failed') : accounts))
  }
}

export const contactAccounts = perUser(() => new ContactAccounts())
