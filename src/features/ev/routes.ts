import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/ambrel': undefined
    '/ambrel/ayuda': undefined
    /** Shows the current step of the charge. Opened only by the functions in `index.ts`. */
    '/ambrel/carga': undefined
    '/ambrel/sin-tarjetas': {goal: 'charge' | 'plan'}
    /** `isNew`: the charge has just been paid, so that closing the receipt leads home. */
    '/ambrel/comprobante': {transaccionId: string; isNew?: boolean}
    '/ambrel/suscripcion/oferta': undefined
    '/ambrel/suscripcion/inscripcion': undefined
    '/ambrel/suscripcion/resumen': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const evRoutes = {
  '/ambrel': screens('OutOfChargeChoicesScreen'),
  '/ambrel/ayuda': screens('AmbrelHelpScreen'),
  '/ambrel/carga': screens('ChargeScreen'),
  '/ambrel/sin-tarjetas': screens('NoCardsScreen'),
  '/ambrel/comprobante': screens('EvReceiptScreen'),
  '/ambrel/suscripcion/oferta': screens('SubscriptionOfferScreen'),
  '/ambrel/suscripcion/inscripcion': screens('SubscriptionSignUpScreen'),
  '/ambrel/suscripcion/resumen': screens('SubscriptionSummaryScreen'),
} satisfies RouteTable
