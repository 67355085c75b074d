/*
 * Declares the paths of parking twice over: once as types, which tell navigation what parameters
 * each path takes, and once as a table that ties each path to the screen behind it. The screens
 * sit behind one dynamic import, so registering the table does not load their code.
 */
import {screensOf, type RouteTable} from '@/design/routes'
import type {Debt, Movement, Newcomer} from './parkingApi'

/**
 * Merges into the navigation module's own `Routes` interface instead of declaring a separate one.
 * A path typed `undefined` takes no parameters.
 */
declare module '@/design/navigation' {
  interface Routes {
    '/estacionamiento': undefined
    '/estacionamiento/inscripcion': Newcomer
    /** `number` names a car without an alias ("Mi auto 2"). `isFirst`: the registration is part of the onboarding. */
    '/estacionamiento/registro': {number: number; isFirst: boolean}
    /** `isRefused`: the user has a payment method, but parking does not accept it. */
    '/estacionamiento/metodo-de-pago': {isRefused: boolean}
    '/estacionamiento/auto': {plate: string}
    '/estacionamiento/auto/alias': {plate: string}
    '/estacionamiento/auto/eliminado': {plate: string; name: string}
    '/estacionamiento/movimiento': {movement: Movement}
    '/estacionamiento/cobros-pendientes': undefined
    '/estacionamiento/pago': {debt: Debt}
    '/estacionamiento/mapa': {station?: string} | undefined
  }
}

const screens = screensOf(() => import('./screens'))

/**
 * `satisfies` checks the table against `RouteTable` while keeping its literal paths in the type.
 */
export const parkingRoutes = {
  '/estacionamiento': screens('ParkingHomeScreen', {hasBar: true}),
  '/estacionamiento/inscripcion': screens('ParkingOnboardingScreen'),
  '/estacionamiento/registro': screens('CarRegistrationScreen'),
  '/estacionamiento/metodo-de-pago': screens('AddPaymentMethodScreen'),
  '/estacionamiento/auto': screens('CarDetailScreen'),
  '/estacionamiento/auto/alias': screens('EditAliasScreen'),
  '/estacionamiento/auto/eliminado': screens('DeleteCarResultScreen'),
  '/estacionamiento/movimiento': screens('MovementReceiptScreen'),
  '/estacionamiento/cobros-pendientes': screens('PendingChargesScreen'),
  '/estacionamiento/pago': screens('DebtCheckoutScreen'),
  '/estacionamiento/mapa': screens('ParkingMapScreen'),
} satisfies RouteTable
