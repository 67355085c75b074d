export {openInWallet, openWallet} from './openWallet'
export {
  authoriseWalletPayment,
  isWalletReady,
  requireWallet,
  type WalletAuthorisation,
} from './payment/authoriseWalletPayment'
