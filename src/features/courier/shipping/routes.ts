/*
 * Ties the paths of the shipment pages to their screens and to the parameters that each path
 * takes. The screens come through dynamic imports, so their code can load on demand, the map's
 * apart from the rest.
 */
import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  // Merged into the navigation's own `Routes`. `undefined` marks a path without parameters.
  interface Routes {
    '/nimbo/tarifas': undefined
    '/nimbo/envio/remitente': undefined
    '/nimbo/envio/destino': undefined
    '/nimbo/envio/mapa': undefined
    '/nimbo/envio/destinatario': undefined
    '/nimbo/envio/contenido': undefined
    '/nimbo/envio/pago': undefined
    '/nimbo/envio/listo': {orderId: string; transactionId: string; isPaidByReceiver: boolean}
    /** `id` is the payment's id, or the order number with `byOrder`. */
    '/nimbo/envio/detalle': {id: string; byOrder?: boolean; showPayment?: boolean}
  }
}

const screens = screensOf(() => import('./screens'))
/** Loaded separately, because the map and the database of the points are large. */
const map = screensOf(() => import('./destination/DestinationMapScreen'))

/**
 * `satisfies` checks the table against `RouteTable` but keeps the exact paths in its type.
 */
export const shippingRoutes = {
  '/nimbo/tarifas': screens('RatesScreen'),
  '/nimbo/envio/remitente': screens('SenderFormScreen'),
  '/nimbo/envio/destino': screens('DestinationScreen'),
  '/nimbo/envio/mapa': map('DestinationMapScreen'),
  '/nimbo/envio/destinatario': screens('ReceiverFormScreen'),
  '/nimbo/envio/contenido': screens('ContentFormScreen'),
  '/nimbo/envio/pago': screens('ShipmentCheckoutScreen'),
  '/nimbo/envio/listo': screens('DropOffInstructionsScreen'),
  '/nimbo/envio/detalle': screens('ShipmentDetailScreen'),
} satisfies RouteTable
