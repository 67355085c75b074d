import {fetchPictures} from '../../design/Picture'
import {screensOf, type RouteTable} from '../../design/routes'
import type {UserData} from '../../session/userData'

declare module '../../design/navigation' {
  interface Routes {
    '/menu': undefined
    /** In the place of a feature that is still being built. */
    '/pronto': {service: string}
  }
}

const home = screensOf(() => import('./screens'))

export const homeRoutes = {
  '/hq': home('HomeScreen'),
  '/menu': home('SideMenu'),
  '/pronto': home('ComingSoonScreen'),
} satisfies RouteTable

/** Home at once and complete, with what the phone remembers; false when the introduction comes first. */
export async function openKnownHome() {
  const [screens] = await Promise.all([home.fetch(), fetchPictures()])
  return screens.openKnownHome()
}

export const logHomeView = async (user: UserData) => (await home.fetch()).logHomeView(user)
