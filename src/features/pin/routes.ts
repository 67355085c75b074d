/*
 * Registers the PIN change route, which takes no parameters, and gets its screen through a dynamic
 * import.
 */
import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/orvelpay/cambiar-pin': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const pinRoutes = {
  '/orvelpay/cambiar-pin': screens('ChangePinScreen'),
} satisfies RouteTable
