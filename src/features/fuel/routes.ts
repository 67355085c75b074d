import {screensOf, type RouteTable} from '@/design/routes'
import type {FuelCheckout} from './checkout/FuelCheckout'
import type {PumpVisit} from './pump/PumpVisit'

declare module '@/design/navigation' {
  interface Routes {
    /** An attended load. */
    '/sale': {visit: PumpVisit}
    '/combustible/autoservicio': {visit: PumpVisit}
    '/combustible/producto': {visit: PumpVisit}
    /** The checkout for all sales of the station. `load` is an unpaid attended load, to which the user can return. */
    '/combustible/compra': {checkout: FuelCheckout; load?: FuelCheckout}
    '/payment_confirmation': {checkout: FuelCheckout}
    '/combustible/aprobado': {checkout: FuelCheckout}
    /** `id`: transaction id of the self-service load. `loadsUntil`: time before which the tank can't be full. */
    '/combustible/listo': {id: string; loadsUntil?: number}
    '/combustible/rechazado': {checkout: FuelCheckout}
    '/combustible/isla': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const fuelRoutes = {
  '/sale': screens('LoadScreen'),
  '/combustible/autoservicio': screens('SelfServiceOnboardingScreen'),
  '/combustible/producto': screens('SelfServiceProductSelectionPage'),
  '/combustible/compra': screens('FuelCheckoutScreen'),
  '/payment_confirmation': screens('PaymentStatusScreen'),
  '/combustible/aprobado': screens('PaymentApprovedScreen'),
  '/combustible/listo': screens('ReadyToLoadScreen'),
  '/combustible/rechazado': screens('PaymentRejectedScreen'),
  '/combustible/isla': screens('IslandOnboardingScreen'),
} satisfies RouteTable
