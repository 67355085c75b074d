export {PartnerPaymentScreen} from './PartnerPaymentScreen'
export {startQrPayment} from './startQrPayment'
