export {InactiveAccountScreen} from './InactiveAccountScreen'
export {WalletHomeScreen} from './WalletHomeScreen'
