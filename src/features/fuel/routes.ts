import {screensOf, type RouteTable} from '@/design/routes'
import type {FuelCheckout} from './checkout/FuelCheckout'
import type {PumpVisit} from './pump/PumpVisit'

declare module '@/design/navigation' {
  interface Routes {
    /** An attended refuelling. */
    '/sale': {visit: PumpVisit}
    '/combustible/autoservicio': {visit: PumpVisit}
    '/combustible/producto': {visit: PumpVisit}
    /** The checkout of a sale. `unpaid`: that of an attended refuelling, to which the user can return. */
    '/combustible/compra': {checkout: FuelCheckout; unpaid?: FuelCheckout}
    '/payment_confirmation': {checkout: FuelCheckout}
    '/combustible/aprobado': {checkout: FuelCheckout}
    /** `id`: transaction id of the sale. `refuelsUntil`: time before which the tank can't be full. */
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
