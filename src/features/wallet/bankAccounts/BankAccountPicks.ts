import {makeAutoObservable} from 'mobx'

export type AccountTypeOption = {id: number; name: string}
export type BankOption = {id: string; name: string; accountTypes: AccountTypeOption[]; imageUrl: string}

const noBank: BankOption = {id: '', name: '', accountTypes: [], imageUrl: ''}
const noAccountType: AccountTypeOption = {id: 0, name: ''}

/** The bank account that a form asks for. Money goes where this says, so nothing of an earlier choice may stay. */
export class BankAccountPicks {
  selectedBank = noBank
  selectedAccountType = noAccountType
  accountNumber = ''

  constructor(public banks: BankOption[] = []) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get accountTypes() {
    return this.selectedBank.accountTypes
  }

  get formValid() {
    return !!this.selectedBank.id && !!this.selectedAccountType.id && isValidAccountNumber(this.accountNumber)
  }

  pickBank(index: number) {
    const bank = this.banks[index] ?? noBank
    // Whoever looks at the banks and stays with theirs keeps its account.
    if (bank.id !== this.selectedBank.id) this.selectedAccountType = noAccountType
    this.selectedBank = bank
  }

  pickAccountType(index: number) {
    this.selectedAccountType = this.accountTypes[index] ?? noAccountType
  }

  setAccountNumber(text: string) {
    this.accountNumber = text
  }

  /** Banks that could not be loaded before. */
  setBanks(banks: BankOption[]) {
    this.banks = banks
  }

  /** For another account, of one of these banks. */
  reset(banks: BankOption[]) {
    this.banks = banks
    this.selectedBank = noBank
    this.selectedAccountType = noAccountType
    this.accountNumber = ''
  }
}

export const isValidAccountNumber = (text: string) => /^\d{6,}$/.test(text)
