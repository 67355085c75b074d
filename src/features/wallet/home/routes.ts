import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** `openWallet` opens it; a new account's first visit shows where its money comes in. */
    '/orvelpay': {isNew?: boolean} | undefined
    /** New terms without which the wallet can't be used. */
    '/orvelpay/terminos': undefined
    '/orvelpay/ayuda': undefined
    /** What the person likes; `askForInterestsAtHome` leads there. */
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
