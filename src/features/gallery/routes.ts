import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/galeria': undefined
  }
}

const gallery = screensOf(() => import('./GalleryScreen'))

/** Every control of the kit in its states. Only developers get to see it. */
export const galleryRoutes = {
  '/galeria': gallery('GalleryScreen'),
} satisfies RouteTable
