export {DeleteAccountScreen} from './DeleteAccountScreen'
export {DeletionCodeScreen} from './DeletionCodeScreen'
export {AccountDeletedScreen, AccountNotDeletedScreen} from './resultScreens'
