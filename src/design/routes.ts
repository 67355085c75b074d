import type {ComponentType} from 'react'
import {lateScreen} from './overlays/LateScreen'
import type {RouteName} from './navigation'

type RouteDefinition = {
  screen: ComponentType<object>
  /** Comes up from the bottom edge instead of from the side. */
  bottomSlide?: boolean
  /** Loads it before it is opened. */
  fetch?: () => Promise<unknown>
}

type RouteOptions = Pick<RouteDefinition, 'bottomSlide'> & {
  /** What the page begins with: it leaves with the tap, and the page gets the answer as `asked`. */
  ask?: () => Promise<unknown>
}

export type RouteTable = {[Name in RouteName]?: RouteDefinition}

/**
 * The screens of one feature, or of one flow of a large one. They are loaded together when the first of them is
 * opened: `const profile = screensOf(() => import('./profile/screens'))`, then `'/profile': profile('ProfileScreen')`.
 * `profile.fetch()` loads them before that.
 */
export function screensOf<Screens extends object>(load: () => Promise<Screens>) {
  let screens: Screens | undefined
  const fetch = async () => (screens ??= await load())
  const route = (name: keyof Screens, {ask, ...options}: RouteOptions = {}): RouteDefinition => {
    const find = () => screens?.[name] as ComponentType<object> | undefined
    return {...options, fetch, screen: lateScreen(find, fetch, ask)}
  }
  return Object.assign(route, {fetch})
}
