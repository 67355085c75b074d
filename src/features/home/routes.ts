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

/**
 * Opens home at once with the stored record. Returns `false` when there is none, or when the introduction comes first.
 */
export async function openStoredHome(): Promise<boolean> {
  // If the code of home can't be loaded, home opens later, as after a sign-in.
  const fetching = home.fetch().catch(error => log.error('[openStoredHome] error: ', error))
  const arriving = Promise.all([fetching, fetchPictures()])
  // Reading the session and the record both block the app for long. The pause lets it handle touches in between.
  await pause(0)
  if (!(await recallUser())) return false
  const [screens] = await arriving
  return !!screens && screens.openStoredHome()
}

export const logHomeView = async (user: UserData) => (await home.fetch()).logHomeView(user)
