import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** The data for transfers to the wallet. Opened by `openAccountData`. */
    '/orvelpay/datos-cuenta': {title: string; accountId?: string}
    '/orvelpay/sueldo': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const accountDataRoutes = {
  '/orvelpay/datos-cuenta': screens('AccountDataScreen'),
  '/orvelpay/sueldo': screens('SalaryDepositScreen'),
} satisfies RouteTable
