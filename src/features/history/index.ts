export {logPaidReceiptView} from './events'
export {getPurchaseReceiptDetail, openPaymentReceipt} from './receipt/openPaymentReceipt'
export type {PurchaseReceipt} from './receipt/purchaseReceipt'
