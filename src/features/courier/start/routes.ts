import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/nimbo/envio': undefined
    /** At a mailbox: a new parcel, or one that has been paid. */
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
