import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/payment_methods': undefined
    '/tarjetas': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const paymentRoutes = {
  '/payment_methods': screens('PaymentMethodsScreen'),
  '/tarjetas': screens('CardListScreen'),
} satisfies RouteTable
