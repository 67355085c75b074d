/*
 * Adds the admission pages to the app's routes, declaring their parameters and naming their
 * screens.
 */
import {screensOf, type RouteTable} from '@/design/routes'
import type {ScannedOrder} from './admissionApi'

/**
 * Merges into the shared `Routes`, from which `admissionHeading` takes its parameter type.
 */
declare module '@/design/navigation' {
  interface Routes {
    '/nimbo/admision/carrito': undefined
    '/nimbo/admision/atendedor': undefined
    '/nimbo/admision/resultado': {admitted: ScannedOrder[]; notAdmitted: ScannedOrder[]}
  }
}

const screens = screensOf(() => import('./screens'))

export const admissionRoutes = {
  '/nimbo/admision/carrito': screens('SelfAdmissionCartScreen'),
  '/nimbo/admision/atendedor': screens('AttendantScreen'),
  '/nimbo/admision/resultado': screens('AdmissionResultScreen'),
} satisfies RouteTable
