import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/payment_methods': undefined
    '/tarjetas': undefined
    /** A sale at a partner's till, by what its code carries. */
    '/pago-qr': {qrId: string}
  }
}

const screens = screensOf(() => import('./screens'))
const qr = screensOf(() => import('./qr/screens'))

export const paymentRoutes = {
  '/payment_methods': screens('PaymentMethodsScreen'),
  '/tarjetas': screens('CardListScreen'),
  '/pago-qr': qr('QrPaymentScreen'),
} satisfies RouteTable
