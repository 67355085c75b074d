export {logPaidReceiptView} from './events'
export {getPurchaseReceiptDetail, openPaymentReceipt} from './receipt/openPaymentReceipt'

/* The blocks of which other receipts are made too. */
export {
  ReceiptBrioPointsBanner,
  ReceiptMilesBanner,
  ReceiptNoPointsNotice,
  ReceiptNoPointsStatusNotice,
} from './receipt/loyaltyBlocks'
export {ReceiptCarbonBlock} from './receipt/ReceiptCarbonBlock'
export {ReceiptDiscountLines, ReceiptSaleLines} from './receipt/ReceiptSaleLines'
export {ReceiptTransactionDetail} from './receipt/ReceiptTransactionDetail'
export type {PurchaseReceipt} from './receipt/purchaseReceipt'
