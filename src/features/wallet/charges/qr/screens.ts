export {QrChargeAmountScreen} from './QrChargeAmountScreen'
export {QrChargeIntroScreen} from './QrChargeIntroScreen'
export {QrChargeScreen} from './QrChargeScreen'
export {QrPaymentScreen} from './QrPaymentScreen'
