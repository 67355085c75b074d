import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/orvelpay/datos': undefined
    '/orvelpay/datos/editar': undefined
    '/orvelpay/datos/listo': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const contactDataRoutes = {
  '/orvelpay/datos': screens('ContactDataReviewScreen'),
  '/orvelpay/datos/editar': screens('ContactDataUpdateScreen'),
  '/orvelpay/datos/listo': screens('ContactDataUpdatedScreen'),
} satisfies RouteTable
