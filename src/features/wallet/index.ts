export {BankAccountFields} from './bankAccounts/BankAccountFields'
export {BankAccountPicks, type BankOption} from './bankAccounts/BankAccountPicks'
export {
  authoriseWalletPayment,
  isWalletReady,
  requireWallet,
  type WalletAuthorisation,
} from './payment/authoriseWalletPayment'
