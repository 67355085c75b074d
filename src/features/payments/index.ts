/* Components that all checkouts share. */
export {ApprovedPage} from './checkout/ApprovedPage'
export {authoriseEach, authoriseMethod, requireMethod} from './checkout/authoriseMethod'
export {CheckoutHeading} from './checkout/CheckoutHeading'
export {CheckoutMethods} from './checkout/CheckoutMethods'
export {CheckoutSummary, type SummaryRow} from './checkout/CheckoutSummary'
export {CouponSection} from './checkout/CouponSection'
export {EndPage} from './checkout/EndPage'
export type {SalePreauthorization, SaleToPrice} from './checkout/preauthoriseSale'
export {PaymentProcessing, PaymentWaiting} from './checkout/PaymentWaiting'
export {RejectedPage} from './checkout/RejectedPage'
export {remindOfCoupons} from './checkout/remindOfCoupons'
export {SelectedMethodCard} from './checkout/SelectedMethodCard'
export {tellWalletIsClosed} from './checkout/tellWalletIsClosed'
export {afterMessage, UnclearPage} from './checkout/UnclearPage'
export {WalletMethodTile} from './checkout/WalletMethodTile'

export {AddPaymentMethodTile} from './methods/AddPaymentMethodTile'
export {PaymentMethodIcon} from './methods/PaymentMethodIcon'
export {PaymentMethodTile} from './methods/PaymentMethodTile'
export {refusalOf} from './methods/refusalOf'
export {
  askSalePrice,
  enrolCard,
  pickPaymentMethod,
  addMethodOnTheWay,
  findEarlierTillSale,
  openPaymentMethods,
  scanZumbraQr,
  setFavouritePaymentMethod,
  startQrPayment,
} from './waysToPay'
