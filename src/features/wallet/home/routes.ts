import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** Opened by `openWallet`. `isNew` shows the owner of a new wallet where to top it up. */
    '/orvelpay': {isNew?: boolean} | undefined
    /** New terms that have to be accepted before the wallet can be used. */
    '/orvelpay/terminos': undefined
    '/orvelpay/ayuda': undefined
    /** The user's interests. Opened by `askForInterestsAtHome`. */
    '/orvelpay/intereses': undefined
  }
}

export const walletHome = screensOf(() => import('./screens'))

export const walletHomeRoutes = {
  '/orvelpay': walletHome('WalletHomeScreen'),
  '/orvelpay/ayuda': walletHome('WalletHelpScreen'),
  '/orvelpay/intereses': screensOf(() => import('../interests/InterestsScreen'))('InterestsScreen'),
  '/orvelpay/terminos': walletHome('UpdatedTermsScreen'),
} satisfies RouteTable
