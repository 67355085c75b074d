import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/gallery': undefined
  }
}

/** All controls in all their states. Only development builds contain this page. */
export const galleryRoutes: Pick<RouteTable, '/gallery'> = __DEV__
  ? {'/gallery': screensOf(() => import('./GalleryScreen'))('GalleryScreen')}
  : {}
