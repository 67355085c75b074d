import type {ComponentType} from 'react'
import {lazyScreen, type LazyScreenOptions} from './overlays/LazyScreen'
import type {RouteName} from './navigation'

type RouteDefinition = {
  screen: ComponentType<object>
  /** Slides in from the bottom edge instead of the side. */
  bottomSlide?: boolean
  /** Loads the code in advance. */
  fetch?: () => Promise<unknown>
}

type RouteOptions = Pick<RouteDefinition, 'bottomSlide'> & Pick<LazyScreenOptions, 'hasBar' | 'ask'>

export type RouteTable = {[Name in RouteName]?: RouteDefinition}

/**
 * Declares the screens of one feature, or of one flow of a large one. They are loaded together when the first of them
 * is opened: `const profile = screensOf(() => import('./profile/screens'))`, then
 * `'/profile': profile('ProfileScreen')`. `profile.fetch()` loads them in advance.
 */
export function screensOf<Screens extends object>(load: () => Promise<Screens>) {
  let screens: Screens | undefined
  const fetch = async () => (screens ??= await load())
  const route = (name: keyof Screens, {bottomSlide, ...options}: RouteOptions = {}): RouteDefinition => {
    const find = () => screens?.[name] as ComponentType<object> | undefined
    return {bottomSlide, fetch, screen: lazyScreen({find, fetch, ...options})}
  }
  return Object.assign(route, {fetch})
}
