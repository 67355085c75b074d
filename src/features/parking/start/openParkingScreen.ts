/*
 * Opens one of parking's main screens by a short name and reports the visit. The name picks an
 * entry of `screens`, which holds the route, the data for the screen view and, for some, a
 * conversion event; the route is opened first and the logging follows.
 */
import {currentPageName, hasRoute} from '../../../design/navigation'
import {FBAppEvents, parkingLogScreenView} from '../../../platform/analytics'
import {openWhenBuilt} from '../../home'

type ParkingScreen = {
  route: `/estacionamiento${string}`
  /**
   * Spread into `parkingLogScreenView`, so the order of the four matters.
   */
  view: [id: number, screenClass: string, screenName: string, funnel: string]
  conversion?: string
}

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
  car: {
    route: '/estacionamiento/auto',
    view: [185, '/pagEst_infoAuto', 'Pago Estacionamiento - Informacion Auto', 'pagEst'],
  },
  debt: {
    route: '/estacionamiento/cobro-pendiente',
    view: [253, '/pagEstDeu_pagoPendiente', 'Pago Estacionamiento  Deuda - Pago Pendiente', 'pagEstDeu'],
  },
  debts: {
    route: '/estacionamiento/cobros-pendientes',
    view: [253, '/pagEstDeu_pagoPendiente', 'Pago Estacionamiento  Deuda - Pago Pendiente', 'pagEstDeu'],
  },
} satisfies Record<string, ParkingScreen>

/** In the place of another parking screen, if one is open: they do not pile up. */
export function openParkingScreen(name: keyof typeof screens, params?: object): void {
  const {route, view, conversion}: ParkingScreen = screens[name]
  // Read before the opening, because it asks which page the new one would replace.
  const replaces = !!currentPageName()?.startsWith('/estacionamiento')
  openWhenBuilt(route, 'Parking digital', {params, replaces})
  // Keeps visits to a route that navigation doesn't know out of the statistics.
  if (!hasRoute(route)) return
  parkingLogScreenView(...view)
  if (conversion) void FBAppEvents.tagEvent(conversion)
}
