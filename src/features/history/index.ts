export {logPaidReceiptView} from './events'
export {fetchReceipt, openPaymentReceipt} from './receipt/openPaymentReceipt'
export {changeInWords} from './receipt/purchaseReceipt'
