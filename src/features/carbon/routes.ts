/*
 * Declares the carbon section's paths twice: once as types, with the parameters each path takes,
 * and once as a table from path to screen. A new page needs an entry in both.
 */
import {screensOf, type RouteTable} from '@/design/routes'

/**
 * Merges these paths into the navigation module's own interface, so the section adds its routes
 * without editing that module. "undefined" marks a path without parameters.
 */
declare module '@/design/navigation' {
  interface Routes {
    /** Set after joining or leaving, when the user's record may still show the old state. */
    '/huella-de-carbono': {isActive: boolean} | undefined
    '/huella-de-carbono/activada': undefined
    '/huella-de-carbono/como-funciona': undefined
    '/huella-de-carbono/simulador': undefined
    '/huella-de-carbono/preguntas': undefined
  }
}

/**
 * The import sits inside a function, so the screens are not loaded merely by reading this table.
 */
const screens = screensOf(() => import('./screens'))

/**
 * "satisfies" checks the table's shape but keeps its exact paths in the type.
 */
export const carbonRoutes = {
  '/huella-de-carbono': screens('CarbonFootprintScreen'),
  '/huella-de-carbono/activada': screens('CarbonActivationTransitionPage'),
  '/huella-de-carbono/como-funciona': screens('CarbonHowItWorksPage'),
  '/huella-de-carbono/simulador': screens('CarbonSimulatorPage'),
  '/huella-de-carbono/preguntas': screens('CarbonFaqPage'),
} satisfies RouteTable
