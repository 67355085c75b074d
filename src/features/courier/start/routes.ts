import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/nimbo/envio': undefined
    /** The choice between sending a new parcel and handing in a paid one. */
    '/nimbo/opciones': undefined
    '/nimbo/bolsa': undefined
    '/nimbo/admision': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const startRoutes = {
  '/nimbo/envio': screens('TotemInstructionsScreen'),
  '/nimbo/opciones': screens('ShipmentKindChoiceScreen'),
  '/nimbo/bolsa': screens('BagInstructionsScreen'),
  '/nimbo/admision': screens('PackageInstructionsScreen'),
} satisfies RouteTable
