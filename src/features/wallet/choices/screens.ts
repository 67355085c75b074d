export {ActivateWalletScreen} from './ActivateWalletScreen'
export {TopUpChoiceScreen} from './TopUpChoiceScreen'
export {TransferChoiceScreen} from './TransferChoiceScreen'
export {WithdrawalChoiceScreen} from './WithdrawalChoiceScreen'
