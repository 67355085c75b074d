import {screensOf, type RouteTable} from '@/design/routes'
import {initDBs} from './data'
import {stationDetailRoutes} from './detail/routes'
import type {MapMode} from '@/values/enumerations'

declare module '@/design/navigation' {
  interface Routes {
    /** The app's own map: the stations of a world, 1 fuel, 2 stores, 3 charging. */
    '/map/worlds': {tab?: number} | undefined
    /**
     * The map that knows other companies too; the store opens it with its own stations alone. `listed` are the codes of
     * those to which its list keeps until the person searches.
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
