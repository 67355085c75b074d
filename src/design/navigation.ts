import {CommonActions, createNavigationContainerRef, StackActions} from '@react-navigation/native'

/**
 * Every route of the app with its parameters. A feature declares its own:
 * `declare module '../../design/navigation' { interface Routes { '/profile': undefined } }`
 */
export interface Routes {
  '/': undefined
}

export type RouteName = keyof Routes
type Parameters<Name extends RouteName> = undefined extends Routes[Name]
  ? [params?: Routes[Name]]
  : [params: Routes[Name]]

export const navigation = createNavigationContainerRef<Record<string, object | undefined>>()

/** Puts a screen on top of the current one. */
export function openRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (navigation.isReady()) navigation.dispatch(StackActions.push(name, params))
}

/** Puts a screen in the place of the current one: the steps of one flow do not pile up. */
export function replaceRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (navigation.isReady()) navigation.dispatch(StackActions.replace(name, params))
}

/** Leaves nothing but this screen. */
export function resetToRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (navigation.isReady()) navigation.dispatch(CommonActions.reset({index: 0, routes: [{name, params}]}))
}

/** Closes everything above the nearest screen of this name and puts a new one in its place. */
export function returnToRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  const routes = openRoutes()
  const nearest = routes.findLastIndex(route => route.name === name)
  if (nearest < 0) return resetToRoute(name, ...([params] as Parameters<Name>))
  const kept = routes.slice(0, nearest)
  navigation.resetRoot({index: kept.length, routes: [...kept, {name, params}]})
}

export function closeRoute() {
  if (navigation.isReady() && navigation.canGoBack()) navigation.goBack()
}

export function popToFirstRoute() {
  if (navigation.isReady() && navigation.canGoBack()) navigation.dispatch(StackActions.popToTop())
}

/** What lies on the stack, lowest first. */
export function openRoutes() {
  return navigation.getRootState()?.routes ?? []
}

export function isOpen(name: RouteName) {
  return openRoutes().some(route => route.name === name)
}
