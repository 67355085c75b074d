export {AwarenessScreen} from './home/AwarenessScreen'
export {RemittancesHomeScreen} from './home/RemittancesHomeScreen'
export {TransferReceiptScreen} from './movements/TransferReceiptScreen'
export {TransferTrackingScreen} from './movements/TransferTrackingScreen'
export {
  ActivateWalletScreen,
  InsufficientBalanceScreen,
  TransferInProcessScreen,
  TransferProblemScreen,
  TransferSuccessScreen,
} from './payment/resultScreens'
export {TransferCheckoutScreen} from './payment/TransferCheckoutScreen'
export {AddRecipientScreen} from './recipients/AddRecipientScreen'
export {EditRecipientScreen} from './recipients/EditRecipientScreen'
export {SelectRecipientScreen} from './recipients/SelectRecipientScreen'
export {RecipientDataScreen} from './simulator/RecipientDataScreen'
export {RecipientSimulatorScreen} from './simulator/RecipientSimulatorScreen'
