export {preauthoriseSale} from './checkout/preauthoriseSale'
export {enrolCard, enrolStateBankAccount} from './enrolment/enrol'
export {pickPaymentMethod} from './methods/PaymentMethodPicker'
export {reloadPaymentMethods} from './methods/reloadPaymentMethods'
