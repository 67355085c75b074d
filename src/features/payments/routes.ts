import {screensOf, type RouteTable} from '@/design/routes'
import type {QrPayment} from './qr/QrPayment'
import type {ZumbraSale} from './zumbra/zumbraApi'

declare module '@/design/navigation' {
  interface Routes {
    '/payment_methods': undefined
    '/tarjetas': undefined
    /** A sale at a partner's till: one that was scanned and read, or the content of its code from a link. */
    '/pago-qr': {payment: QrPayment} | {qrId: string}
    /** A sale at a till that shows codes of the earlier payment app. */
    '/zmb_ready_for_payment': {sale: ZumbraSale}
  }
}

const screens = screensOf(() => import('./screens'))
const qr = screensOf(() => import('./qr/screens'))
const zumbra = screensOf(() => import('./zumbra/screens'))

export const paymentRoutes = {
  '/payment_methods': screens('PaymentMethodsScreen', {hasBar: true}),
  '/tarjetas': screens('CardListScreen', {hasBar: true}),
  '/pago-qr': qr('PartnerPaymentScreen'),
  '/zmb_ready_for_payment': zumbra('ZumbraSaleScreen'),
} satisfies RouteTable
