export {activatePhysicalCard, openCardsHub, openDigitalCard, openPhysicalCard} from './cards/openCards'
export {openInWallet, openWallet, openWalletFor, returnToWallet} from './openWallet'
export {WalletPaymentPanel} from './payment/WalletPaymentPanel'
export {
  authoriseWalletPayments,
  isWalletReady,
  requireWallet,
  type WalletAuthorisation,
} from './payment/authoriseWalletPayment'
export {openWalletConfiguration} from './settings/walletConfiguration'

/** Brings a balance up to date that its owner sees beside something else, after money has moved. */
export const refreshBalanceIfUnlocked = async () =>
  (await import('./payment/BalanceView')).balanceView().refreshIfUnlocked()

/** With the person goes what the wallet has said of their contacts. */
export const forgetContacts = async () => (await import('./contacts/openContacts')).forgetContacts()

/** For who needs more money for what they are about to pay: they come back to it. */
export const topUpOnTheWay = async () => (await import('./funding/balancePanel/topUpOnTheWay')).topUpOnTheWay()
