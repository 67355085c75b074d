import {fetchPictures} from '@/design/Picture'
import {screensOf, type RouteTable} from '@/design/routes'
import {log} from '@/platform/log'
import {recallUser} from '@/session/userRecord'
import type {UserData} from '@/session/userData'
import {pause} from '@/values/pause'

declare module '@/design/navigation' {
  interface Routes {
    '/menu': undefined
  }
}

export const home = screensOf(() => import('./screens'))

export const homeRoutes = {
  '/hq': home('HomeScreen'),
  '/menu': home('SideMenu'),
} satisfies RouteTable

/** Home at once and complete, as the phone remembers it; false when it knows nobody or the introduction comes first. */
export async function openKnownHome(): Promise<boolean> {
  // Without its code home comes later, as for anybody who signs in.
  const fetching = home.fetch().catch(error => log.error('[openKnownHome] error: ', error))
  const arriving = Promise.all([fetching, fetchPictures()])
  // The session has just been read, and the record takes its time as well: a finger is heard in between.
  await pause(0)
  if (!(await recallUser())) return false
  const [screens] = await arriving
  return !!screens && screens.openKnownHome()
}

export const logHomeView = async (user: UserData) => (await home.fetch()).logHomeView(user)
