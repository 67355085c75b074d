export {WalletHelpScreen} from './WalletHelpScreen'
export {WalletHomeScreen} from './WalletHomeScreen'
