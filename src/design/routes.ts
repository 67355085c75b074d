import {lazy, type ComponentType} from 'react'
import {lateScreen} from './overlays/LateScreen'
import type {RouteName} from './navigation'

type RouteDefinition = {
  screen: ComponentType<object>
  /** Comes up from the bottom edge instead of from the side. */
  bottomSlide?: boolean
  /** Loads it before it is opened. */
  fetch?: () => Promise<unknown>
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
  const route = (name: keyof Screens, options: Pick<RouteDefinition, 'bottomSlide'> = {}): RouteDefinition => {
    const pick = (from: Screens) => from[name] as ComponentType<object>
    const load = () => fetch().then(pick)
    const loadOrStandIn = () => load().catch(() => lateScreen(load))
    return {
      ...options,
      fetch,
      screen: lazy(() => (screens ? atOnce({default: pick(screens)}) : loadOrStandIn().then(asDefault))),
    }
  }
  return Object.assign(route, {fetch})
}

const asDefault = (screen: ComponentType<object>) => ({default: screen})

/** After even the shortest wait for a promise, React leaves the screen blank for 300 ms. */
// oxlint-disable-next-line unicorn/no-thenable
// oxlint-disable-next-line no-thenable
const atOnce = <Value>(value: Value) => ({then: (take: (value: Value) => void) => take(value)}) as Promise<Value>
