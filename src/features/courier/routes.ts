import {screensOf, type RouteTable} from '@/design/routes'
import {admissionRoutes} from './admission/routes'
import {shippingRoutes} from './shipping/routes'
import {startRoutes} from './start/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** `isIntroduced` skips the introduction, for example after a link to a shipment. */
    '/nimbo': {isIntroduced: true} | undefined
    '/nimbo/ayuda': undefined
    '/nimbo/seguimientos': undefined
    '/nimbo/seguimiento': {number: string}
    /** The code with which a shipment is taken out of its locker. */
    '/nimbo/retiro': {number: string}
    '/nimbo/puntos': undefined
  }
}

const screens = screensOf(() => import('./screens'))
/** Loaded separately, because the map and the database of the points are large. */
const points = screensOf(() => import('./points/screens'))

export const courierRoutes = {
  '/nimbo': screens('CourierScreen'),
  '/nimbo/ayuda': screens('CourierHelpScreen'),
  '/nimbo/seguimientos': screens('TrackingListScreen'),
  '/nimbo/seguimiento': screens('TrackingDetailScreen'),
  '/nimbo/retiro': screens('LockerPickupScreen'),
  '/nimbo/puntos': points('NimboPointsScreen'),
  ...startRoutes,
  ...admissionRoutes,
  ...shippingRoutes,
} satisfies RouteTable
