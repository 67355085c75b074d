/*
 * Collects the payment features in one list and passes on the helpers with which other features
 * charge users.
 */
import {enrolment} from './enrolment'
import {purchases} from './purchases'
import {qrSales} from './qrSales'
import {waysToPay} from './waysToPay'
import {zumbra} from './zumbra'

export {
  accountsOf,
  paymentFormOf,
  paymentFormsOf,
  refusalOf,
  registerPaymentForm,
  takePayment,
  takeRegisteredPayment,
  type PaymentForm,
} from './waysToPay'

export default [waysToPay, enrolment, qrSales, zumbra, purchases]
