import {screensOf, type RouteTable} from '../../../design/routes'
import type {AnyStation, StationDetails} from '../data'

declare module '../../../design/navigation' {
  interface Routes {
    '/map/station': {station: AnyStation; details: StationDetails}
  }
}

const screens = screensOf(() => import('./screens'))

export const stationDetailRoutes = {'/map/station': screens('StationDetailPage')} satisfies RouteTable
