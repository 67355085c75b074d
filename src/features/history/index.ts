export {openPaymentReceipt} from './receipt/openPaymentReceipt'
