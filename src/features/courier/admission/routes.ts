import {screensOf, type RouteTable} from '../../../design/routes'
import type {ScannedOrder} from './admissionApi'

declare module '../../../design/navigation' {
  interface Routes {
    '/nimbo/envio': undefined
    /** At a mailbox: a new parcel, or one that has been paid. */
    '/nimbo/opciones': undefined
    '/nimbo/bolsa': undefined
    '/nimbo/admision': undefined
    '/nimbo/admision/carrito': undefined
    '/nimbo/admision/atendedor': undefined
    '/nimbo/admision/resultado': {admitted: ScannedOrder[]; notAdmitted: ScannedOrder[]}
  }
}

const screens = screensOf(() => import('./screens'))

export const admissionRoutes = {
  '/nimbo/envio': screens('TotemInstructionsScreen'),
  '/nimbo/opciones': screens('ShipmentKindChoiceScreen'),
  '/nimbo/bolsa': screens('BagInstructionsScreen'),
  '/nimbo/admision': screens('PackageInstructionsScreen'),
  '/nimbo/admision/carrito': screens('SelfAdmissionCartScreen'),
  '/nimbo/admision/atendedor': screens('AttendantScreen'),
  '/nimbo/admision/resultado': screens('AdmissionResultScreen'),
} satisfies RouteTable
