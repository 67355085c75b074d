export {activatePhysicalCard, openCardsHub, openDigitalCard, openPhysicalCard} from './cards/openCards'
export {openInWallet, openWallet, openWalletFor, returnToWallet} from './openWallet'
export {
  authoriseWalletPayments,
  isWalletReady,
  requireWallet,
  type WalletAuthorisation,
} from './payment/authoriseWalletPayment'
export {openWalletConfiguration} from './settings/walletConfiguration'

/** Loads the code that shows the balance in a checkout, and tops it up. */
export const loadBalancePanel = () => import('./funding/balancePanel')

/** Loads the balance again after a payment, if the user is seeing it in a checkout. */
export const refreshBalanceIfUnlocked = async () =>
  (await import('./payment/BalanceView')).balanceView().refreshIfUnlocked()

/** Deletes the user's contacts from this phone, for the sign-out. */
export const forgetContacts = async () => (await import('./contacts/openContacts')).forgetContacts()

/** Tops up the wallet during a checkout, to which the user returns afterwards. */
export const topUpOnTheWay = async () => (await import('./funding/balancePanel/topUpOnTheWay')).topUpOnTheWay()
