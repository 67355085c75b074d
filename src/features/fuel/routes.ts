import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** An attended load. */
    '/sale': undefined
    '/combustible/autoservicio': undefined
    '/combustible/producto': undefined
    /** The checkout for all sales of the station. */
    '/combustible/compra': undefined
    '/payment_confirmation': undefined
    '/combustible/aprobado': undefined
    '/combustible/listo': undefined
    '/combustible/rechazado': undefined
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
