import {screensOf, type RouteTable} from '@/design/routes'
import type {FuelCheckout} from './checkout/FuelCheckout'
import type {PumpVisit} from './pump/PumpVisit'

declare module '@/design/navigation' {
  interface Routes {
    /** An attended refuelling. */
    '/sale': {visit: PumpVisit}
    '/combustible/autoservicio': {visit: PumpVisit}
    '/combustible/producto': {visit: PumpVisit}
    /** The checkout for all sales of the station. `refuelling` still has to be paid, and the user can return to it. */
    '/combustible/compra': {checkout: FuelCheckout; refuelling?: FuelCheckout}
    '/payment_confirmation': {checkout: FuelCheckout}
    '/combustible/aprobado': {checkout: FuelCheckout}
    /** `id`: transaction id of the self-service refuelling. `refuelsUntil`: time before which the tank can't be full. */
    '/combustible/listo': {id: string; refuelsUntil?: number}
    '/combustible/rechazado': {checkout: FuelCheckout}
    '/combustible/isla': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const fuelRoutes = {
  '/sale': screens('RefuelScreen'),
  '/combustible/autoservicio': screens('SelfServiceOnboardingScreen'),
  '/combustible/producto': screens('SelfServiceProductSelectionPage'),
  '/combustible/compra': screens('FuelCheckoutScreen'),
  '/payment_confirmation': screens('PaymentStatusScreen'),
  '/combustible/aprobado': screens('PaymentApprovedScreen'),
  '/combustible/listo': screens('ReadyToLoadScreen'),
  '/combustible/rechazado': screens('PaymentRejectedScreen'),
  '/combustible/isla': screens('IslandOnboardingScreen'),
} satisfies RouteTable
