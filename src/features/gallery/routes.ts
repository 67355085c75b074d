import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/gallery': undefined
  }
}

/** Every control of the kit in its states. Only developers get to see it: the build for customers leaves it out. */
export const galleryRoutes: RouteTable = __DEV__
  ? {'/gallery': screensOf(() => import('./GalleryScreen'))('GalleryScreen')}
  : {}
