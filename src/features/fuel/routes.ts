import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** An attended pump fills the tank. */
    '/sale': undefined
    '/combustible/autoservicio': undefined
    '/combustible/producto': undefined
    /** Where each sale of the station is paid. */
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
