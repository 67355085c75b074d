import {screensOf, type RouteTable} from '@/design/routes'
import type {AccountStateContent} from './accountStates'

declare module '@/design/navigation' {
  interface Routes {
    /** This phone has no session of the wallet. */
    '/orvelpay/inactiva': {/** Returns to the checkout below. */ isForCheckout?: boolean} | undefined
    /** The user's identity is still being checked. */
    '/orvelpay/validando': undefined
    /** The account can't be used now. */
    '/orvelpay/estado': AccountStateContent
  }
}

const screens = screensOf(() => import('./AccountStateScreen'))

export const accountStateRoutes = {
  '/orvelpay/inactiva': screens('InactiveAccountScreen'),
  '/orvelpay/validando': screens('IdentityCheckScreen'),
  '/orvelpay/estado': screens('AccountStateScreen'),
} satisfies RouteTable
