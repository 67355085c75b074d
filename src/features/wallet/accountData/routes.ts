import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** What others need to transfer money to the wallet; `openAccountData` opens it. */
    '/orvelpay/datos-cuenta': {title: string; accountId?: string}
    '/orvelpay/sueldo': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const accountDataRoutes = {
  '/orvelpay/datos-cuenta': screens('AccountDataScreen'),
  '/orvelpay/sueldo': screens('SalaryDepositScreen'),
} satisfies RouteTable
