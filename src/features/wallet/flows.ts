import {hasRoute, openRoute, type RouteName} from '../../design/navigation'

/** The first page of each flow that the wallet's home and its choices lead to, and what it is called. */
const flows = {
  '/orvelpay/inscripcion': 'Orvel Pay',
  '/orvelpay/abono/tarjeta': 'Abona con tus tarjetas',
  '/orvelpay/efectivo/abono': 'Abona en efectivo',
  '/orvelpay/efectivo/retiro': 'Retira efectivo',
  '/orvelpay/retiro/banco': 'Retira a tu cuenta bancaria',
}

/** Opens a flow; while it is still being built, a page that says so. */
export function openFlow(name: keyof typeof flows, params?: object): void {
  if (hasRoute(name)) openRoute(name as RouteName, params as undefined)
  else openRoute('/pronto', {service: flows[name]})
}
