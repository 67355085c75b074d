export {openInWallet, openWallet} from './openWallet'
export {
  authoriseWalletPayment,
  isWalletReady,
  requireWallet,
  type WalletAuthorisation,
} from './payment/authoriseWalletPayment'

/** Brings a balance up to date that its owner sees beside something else, after money has moved. */
export const refreshBalanceIfUnlocked = async () =>
  (await import('./payment/BalanceView')).balanceView().refreshIfUnlocked()
