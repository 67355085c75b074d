import {screensOf, type RouteTable} from '../../../design/routes'

declare module '../../../design/navigation' {
  interface Routes {
    /** `openWallet` opens it. */
    '/orvelpay': undefined
    /** This phone has no session of the wallet. */
    '/orvelpay/inactiva': undefined
  }
}

export const walletHome = screensOf(() => import('./screens'))

export const walletHomeRoutes = {
  '/orvelpay': walletHome('WalletHomeScreen'),
  '/orvelpay/inactiva': walletHome('InactiveAccountScreen'),
} satisfies RouteTable
