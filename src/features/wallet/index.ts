export {BankAccountFields} from './bankAccounts/BankAccountFields'
export {BankAccountPicks, type BankOption} from './bankAccounts/BankAccountPicks'
