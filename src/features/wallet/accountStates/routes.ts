import {screensOf, type RouteTable} from '@/design/routes'
import type {AccountStateContent} from './accountStates'

declare module '@/design/navigation' {
  interface Routes {
    /** This phone has no session of the wallet. */
    '/orvelpay/inactiva': {/** A checkout waits below it. */ isForCheckout?: boolean} | undefined
    /** The wallet still looks at the person's pictures. */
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
