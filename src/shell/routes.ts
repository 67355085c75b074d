import {accountRoutes} from '../features/account/routes'
import {galleryRoutes} from '../features/gallery/routes'
import {homeRoutes} from '../features/home/routes'
import {pinRoutes} from '../features/pin/routes'
import type {RouteTable} from '../design/routes'

/** Every feature adds its own table. */
export const routes: RouteTable = {
  ...accountRoutes,
  ...galleryRoutes,
  ...homeRoutes,
  ...pinRoutes,
}
