export {PointsVoucherScreen} from './PointsVoucherScreen'
export {PaymentReceiptScreen, PurchaseReceiptScreen} from './receipt/PurchaseReceiptScreen'
export {TransactionHistoryScreen} from './TransactionHistoryScreen'
export {ChangeCodePage} from './receipt/ChangeCodePage'
