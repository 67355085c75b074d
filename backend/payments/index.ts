import {enrolment} from './enrolment'
import {purchases} from './purchases'
import {qrSales} from './qrSales'
import {waysToPay} from './waysToPay'

export {paymentFormOf, paymentFormsOf, registerPaymentForm, takePayment, takeRegisteredPayment} from './waysToPay'

export default [waysToPay, enrolment, qrSales, purchases]
