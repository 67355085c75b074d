import {screensOf, type RouteTable} from '../../design/routes'
import {stationDetailRoutes} from './detail/routes'
import type {MapMode} from '../../values/enumerations'

declare module '../../design/navigation' {
  interface Routes {
    /**
     * The stations of a world (1 fuel, 2 stores, 3 charging); with a mode the map that knows other companies too,
     * which the store opens. `listed` are the codes of the stations to which its list keeps until the person searches.
     */
    '/map': {tab?: number; mode?: MapMode; listed?: string[]} | undefined
    '/map/filter_page': undefined
    '/map/google_search': undefined
  }
}

export const stationScreens = screensOf(() => import('./screens'))

export const stationRoutes = {
  '/map': stationScreens('MapScreen'),
  '/map/filter_page': stationScreens('MapFilterPage', {bottomSlide: true}),
  '/map/google_search': stationScreens('PlaceSearchSheet'),
  ...stationDetailRoutes,
} satisfies RouteTable
