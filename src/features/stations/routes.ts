import {screensOf, type RouteTable} from '@/design/routes'
import {initDBs} from './data'
import {stationDetailRoutes} from './detail/routes'
import type {MapMode} from '@/values/enumerations'

declare module '@/design/navigation' {
  interface Routes {
    /** The map of Orvel's worlds. `tab`: 1 fuel, 2 stores, 3 charging. */
    '/map/worlds': {tab?: number} | undefined
    /**
     * The map of all companies, which the store opens with its own stations only. `listed`: codes to which the list is
     * limited until the user searches for a place.
     */
    '/map': {mode?: MapMode; listed?: string[]} | undefined
    '/map/filter_page': undefined
    '/map/google_search': undefined
  }
}

export const stationScreens = screensOf(() => import('./screens'))

export const stationRoutes = {
  '/map/worlds': stationScreens('WorldsMapScreen', {ask: initDBs}),
  '/map': stationScreens('AllCompaniesMapScreen'),
  '/map/filter_page': stationScreens('MapFilterPage', {bottomSlide: true}),
  '/map/google_search': stationScreens('PlaceSearchSheet'),
  ...stationDetailRoutes,
} satisfies RouteTable
