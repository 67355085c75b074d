export {ContactAccountsScreen} from './ContactAccountsScreen'
export {TransferOnboardingScreen} from './TransferOnboardingScreen'
export {TransferRecipientScreen} from './TransferRecipientScreen'
