/*
 * Declares the parameters of the home-energy routes and maps each route to a screen, whose module
 * is imported through a function.
 */
import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/energia-solar': undefined
    '/energia-solar/alias': {id: string; address: string; isNew: boolean}
  }
}

const screens = screensOf(() => import('./screens'))

export const homeEnergyRoutes = {
  '/energia-solar': screens('HomeEnergyScreen'),
  '/energia-solar/alias': screens('LocationAliasPage'),
} satisfies RouteTable
