import {makeAutoObservable} from 'mobx'

type AccountTypeOption = {id: number; name: string}
export type BankOption = {id: string; name: string; accountTypes: AccountTypeOption[]; imageUrl: string}

const noBank: BankOption = {id: '', name: '', accountTypes: [], imageUrl: ''}
const noAccountType: AccountTypeOption = {id: 0, name: ''}

/** Bank, type and number of an account in a form. Choosing another bank clears the type, which might not fit. */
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
    // Choosing the same bank again keeps the account type.
    if (bank.id !== this.selectedBank.id) this.selectedAccountType = noAccountType
    this.selectedBank = bank
  }

  pickAccountType(index: number) {
    this.selectedAccountType = this.accountTypes[index] ?? noAccountType
  }

  setAccountNumber(text: string) {
    this.accountNumber = text
  }

  /** Sets the banks when they are loaded after an earlier failure. */
  setBanks(banks: BankOption[]) {
    this.banks = banks
  }

  /** Clears the form for another account. */
  reset(banks: BankOption[]) {
    this.banks = banks
    this.selectedBank = noBank
    this.selectedAccountType = noAccountType
    this.accountNumber = ''
  }
}

const isValidAccountNumber = (text: string) => /^\d{6,}$/.test(text)
