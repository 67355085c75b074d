import {screensOf, type RouteTable} from '../../../design/routes'
import type {AnyStation} from '../data'

declare module '../../../design/navigation' {
  interface Routes {
    '/map/station': {station: AnyStation}
  }
}

const screens = screensOf(() => import('./screens'))

export const stationDetailRoutes = {'/map/station': screens('StationDetailPage')} satisfies RouteTable
