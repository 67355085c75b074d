export {logPaidReceiptView} from './events'
export {openPaymentReceipt} from './receipt/openPaymentReceipt'
