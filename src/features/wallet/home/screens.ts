export {UpdatedTermsScreen} from '../terms/UpdatedTermsScreen'
export {WalletHelpScreen} from './WalletHelpScreen'
export {WalletHomeScreen} from './WalletHomeScreen'
