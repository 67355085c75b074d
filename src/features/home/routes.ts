import {screensOf, type RouteTable} from '../../design/routes'

const home = screensOf(() => import('./screens'))

export const homeRoutes = {
  '/hq': home('HomeScreen'),
} satisfies RouteTable
