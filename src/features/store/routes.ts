import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/tindra/canje-rapido/ubicacion': undefined
    /** `title` says what is known of the store. */
    '/tindra/canje-rapido/caja': {title: string}
  }
}

const quickRedemption = screensOf(() => import('./quickRedemption/screens'))

export const storeRoutes = {
  '/tindra/canje-rapido/ubicacion': quickRedemption('LocationPermissionScreen'),
  '/tindra/canje-rapido/caja': quickRedemption('PayAtTillScreen'),
} satisfies RouteTable
