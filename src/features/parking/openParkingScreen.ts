/*
 * Moves between parking pages and logs each visit. The screens table ties a name to its route,
 * analytics view and optional conversion tag. openParkingScreen looks up the entry, lets wayTo
 * pick the navigation call from the current page, navigates, and then logs. logParkingView is
 * exported, so a view can also be logged without navigation.
 */
import {currentPageName, openRoute, replaceRoute, returnToRoute, type Routes} from '@/design/navigation'
import {FBAppEvents, parkingLogScreenView} from '@/platform/analytics'

type ParkingRoute = keyof Routes & `/estacionamiento${string}`
type ParkingScreen = {
  route: ParkingRoute
  view: [id: number, screenClass: string, screenName: string, funnel: string]
  conversion?: string
}

/**
 * satisfies checks each entry but keeps its literal route, from which openParkingScreen derives
 * the params it requires.
 */
const screens = {
  home: {
    route: '/estacionamiento',
    view: [179, '/pagEst_home', 'Pago Estacionamiento - Home', 'pagEst'],
    conversion: 'pagEst_home',
  },
  newcomer: {
    route: '/estacionamiento/inscripcion',
    view: [180, '/pagEstReg_onboarding', 'Pago Estacionamiento Registro - Onboarding', 'pagEstReg'],
    conversion: 'pagEstReg_onboarding',
  },
  registration: {
    route: '/estacionamiento/registro',
    view: [181, '/pagEstReg_informacion', 'Pago Estacionamiento Registro - Informacion', 'pagEstReg'],
  },
  addPaymentMethod: {
    route: '/estacionamiento/metodo-de-pago',
    view: [184, '/pagEstReg_enrolaTarjeta', 'Pago EstacionamientoRegistro - Enrolamiento Tarjeta', 'pagEstReg'],
  },
  car: {
    route: '/estacionamiento/auto',
    view: [185, '/pagEst_infoAuto', 'Pago Estacionamiento - Informacion Auto', 'pagEst'],
  },
  alias: {
    route: '/estacionamiento/auto/alias',
    view: [186, '/pagEst_editarAuto', 'Estacionamiento - Editar Auto', 'pagEst'],
  },
  receipt: {
    route: '/estacionamiento/movimiento',
    view: [187, '/pagEst_comprobante', 'Pago Estacionamiento - Comprobante', 'pagEst'],
  },
  debts: {
    route: '/estacionamiento/cobros-pendientes',
    view: [253, '/pagEstDeu_pagoPendiente', 'Pago Estacionamiento  Deuda - Pago Pendiente', 'pagEstDeu'],
  },
} satisfies Record<string, ParkingScreen>

type Screens = typeof screens

export const logParkingView = (name: keyof Screens) => parkingLogScreenView(...screens[name].view)

/** Opens a parking screen above parking's home, in place of any other parking screen there. */
export function openParkingScreen<Name extends keyof Screens>(
  name: Name,
  ...[params]: Routes[Screens[Name]['route']] extends undefined ? [] : [params: Routes[Screens[Name]['route']]]
): void {
  // The wider type makes conversion readable for entries that leave it out.
  const {route, conversion}: ParkingScreen = screens[name]
  const open = wayTo(route) as (route: ParkingRoute, params?: object) => void
  open(route, params)
  logParkingView(name)
  if (conversion) FBAppEvents.tagEvent(conversion)
}

/**
 * From outside parking, or with no current page, the route is opened on top. From
 * '/estacionamiento/auto', going to '/estacionamiento/registro' replaces the page, and going to
 * '/estacionamiento' returns to home; from home itself another page is opened above it.
 */
function wayTo(route: ParkingRoute) {
  const page = currentPageName()
  if (!page?.startsWith(screens.home.route)) return openRoute
  if (route === screens.home.route) return returnToRoute
  return page === screens.home.route ? openRoute : replaceRoute
}
