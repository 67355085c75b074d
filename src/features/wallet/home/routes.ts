import {screensOf, type RouteTable} from '../../../design/routes'

declare module '../../../design/navigation' {
  interface Routes {
    /** `openWallet` opens it. */
    '/orvelpay': undefined
    '/orvelpay/ayuda': undefined
  }
}

export const walletHome = screensOf(() => import('./screens'))

export const walletHomeRoutes = {
  '/orvelpay': walletHome('WalletHomeScreen'),
  '/orvelpay/ayuda': walletHome('WalletHelpScreen'),
} satisfies RouteTable
