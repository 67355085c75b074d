/*
 * Connects the paths of the business account with the screens that show them, giving navigation
 * both the types and the table of routes.
 */
import {screensOf, type RouteTable} from '@/design/routes'

/**
 * Merges these paths into the navigation's own interface, so openRoute accepts them by name. The
 * value undefined marks a route without parameters.
 */
declare module '@/design/navigation' {
  interface Routes {
    /** The home of the business's account. */
    '/orvelpay/negocio': undefined
    /** The steps to open a business account. */
    '/orvelpay/negocio/activar': undefined
    '/orvelpay/negocio/terminos': undefined
    '/orvelpay/negocio/datos': undefined
    '/orvelpay/negocio/representante': undefined
    '/orvelpay/negocio/empresa': undefined
    '/orvelpay/negocio/direccion': undefined
    '/orvelpay/negocio/impuestos': undefined
    '/orvelpay/negocio/autorizar': undefined
  }
}

/**
 * The import sits inside a function, which leaves the moment of loading to screensOf.
 */
export const business = screensOf(() => import('./screens'))

/**
 * The satisfies check keeps the exact paths in the type while still testing the table against
 * RouteTable. A new path belongs both here and in the interface above.
 */
export const businessRoutes = {
  '/orvelpay/negocio': business('BusinessHomeScreen'),
  '/orvelpay/negocio/activar': business('BusinessIntroScreen'),
  '/orvelpay/negocio/terminos': business('BusinessTermsScreen'),
  '/orvelpay/negocio/datos': business('BusinessDataIntroScreen'),
  '/orvelpay/negocio/representante': business('RepresentativeScreen'),
  '/orvelpay/negocio/empresa': business('BusinessDataScreen'),
  '/orvelpay/negocio/direccion': business('BusinessAddressScreen'),
  '/orvelpay/negocio/impuestos': business('BusinessTaxScreen'),
  '/orvelpay/negocio/autorizar': business('BusinessPinScreen'),
} satisfies RouteTable
