import {lazy, type ComponentType} from 'react'
import type {RouteName} from './navigation'

export type RouteDefinition = {
  screen: ComponentType<object>
  /** Comes up from the bottom edge instead of from the side. */
  bottomSlide?: boolean
}

export type RouteTable = {[Name in RouteName]?: RouteDefinition}

/**
 * The screens of one feature, or of one flow of a large one. They are loaded together when the first of them is
 * opened: `const profile = screensOf(() => import('./profile/screens'))`, then `'/profile': profile('ProfileScreen')`.
 */
export function screensOf<Screens extends object>(load: () => Promise<Screens>) {
  return (name: keyof Screens, options: Omit<RouteDefinition, 'screen'> = {}): RouteDefinition => ({
    ...options,
    screen: lazy(async () => ({default: (await load())[name] as ComponentType<object>})),
  })
}
