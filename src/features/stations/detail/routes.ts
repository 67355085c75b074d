import {screensOf, type RouteTable} from '@/design/routes'
import type {AnyStation} from '../data'

declare module '@/design/navigation' {
  interface Routes {
    '/map/station': {station: AnyStation}
  }
}

export const stationDetailScreens = screensOf(() => import('./screens'))

export const stationDetailRoutes = {'/map/station': stationDetailScreens('StationDetailPage')} satisfies RouteTable
