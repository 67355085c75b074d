import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** The shop's code. Without it the pending purchase is shown. */
    '/orvelpay/tarjetas/autorizar': {codigo?: string} | undefined
  }
}

const screens = screensOf(() => import('./OnlinePurchaseScreen'))

export const onlinePurchaseRoutes = {
  '/orvelpay/tarjetas/autorizar': screens('OnlinePurchaseScreen'),
} satisfies RouteTable
