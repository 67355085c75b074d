import {screensOf, type RouteTable} from '../../design/routes'
import {stationDetailRoutes} from './detail/routes'
import type {MapScreenMode} from './nearby/MapBloc'

declare module '../../design/navigation' {
  interface Routes {
    /**
     * The stations of a world (1 fuel, 2 stores, 3 charging); with a mode the map that knows other companies too,
     * which the store opens.
     */
    '/map': {tab?: number; mode?: MapScreenMode} | undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const stationRoutes: RouteTable = {
  '/map': screens('MapScreen'),
  ...stationDetailRoutes,
}
