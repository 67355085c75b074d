import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/orvelpay/cambiar-pin': undefined
  }
}

const pages = screensOf(() => import('./pages'))

export const pinRoutes = {
  '/orvelpay/cambiar-pin': pages('ChangePinScreen'),
} satisfies RouteTable
