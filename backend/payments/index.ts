import {enrolment} from './enrolment'
import {purchases} from './purchases'
import {waysToPay} from './waysToPay'

export {paymentFormOf, paymentFormsOf, takePayment} from './waysToPay'

export default [waysToPay, enrolment, purchases]
