import {screensOf, type RouteTable} from '@/design/routes'
import type {TabCode, TransactionStatusCode} from '@/values/enumerations'
import type {PointsMovement} from './historyApi'
import type {PurchaseReceipt} from './receipt/purchaseReceipt'

declare module '@/design/navigation' {
  interface Routes {
    '/transaction_history': {tab: TabCode} | undefined
    /** The receipt of a purchase, opened from the history. */
    '/voucher': {receipt: PurchaseReceipt}
    /** The receipt at the end of a payment. */
    '/payment_voucher': {receipt: PurchaseReceipt; pointsStatus?: TransactionStatusCode}
    /** The code with which the change of a self-service refuelling is collected at the station. */
    '/combustible/vuelto': {receipt: PurchaseReceipt}
    '/voucher_points': {movement: PointsMovement}
  }
}

const screens = screensOf(() => import('./screens'))

export const historyRoutes = {
  '/transaction_history': screens('TransactionHistoryScreen', {hasBar: true}),
  '/voucher': screens('PurchaseReceiptScreen'),
  '/payment_voucher': screens('PaymentReceiptScreen'),
  '/combustible/vuelto': screens('ChangeCodePage'),
  '/voucher_points': screens('PointsVoucherScreen'),
} satisfies RouteTable
