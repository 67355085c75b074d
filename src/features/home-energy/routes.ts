import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/energia-solar': undefined
    /** Gives the current home a name. */
    '/energia-solar/alias': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const homeEnergyRoutes = {
  '/energia-solar': screens('HomeEnergyScreen'),
  '/energia-solar/alias': screens('LocationAliasPage'),
} satisfies RouteTable
