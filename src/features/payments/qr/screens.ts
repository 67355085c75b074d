export {QrPaymentScreen} from './QrPaymentScreen'
export {startQrPayment} from './startQrPayment'
