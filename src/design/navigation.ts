import {CommonActions, createNavigationContainerRef, StackActions} from '@react-navigation/native'
import {compareStructural} from 'mobx'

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

let openedAt = 0

/** Puts a screen on top of the current one. Two quick taps open it once. */
export function openRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (!navigation.isReady()) return
  const top = openRoutes().at(-1)
  if (top?.name === name && compareStructural(top.params, params) && Date.now() - openedAt < 500) return
  openedAt = Date.now()
  navigation.dispatch(StackActions.push(name, params))
}

/** Puts a screen in the place of the current one: the steps of one flow do not pile up. */
export function replaceRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (navigation.isReady()) navigation.dispatch(StackActions.replace(name, params))
}

/** Leaves nothing but this screen. */
export function resetToRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  const state = navigation.current?.getRootState()
  if (!state) return
  // Staying the same navigator takes the closed screens out of the browser's history: back must not show them again.
  const routes = [{name, params, key: `${name}-${Date.now().toString(36)}`}]
  navigation.dispatch(ownStep(CommonActions.reset({...state, index: 0, routes})))
}

/** The browser's own back and forward. */
export const isBrowserStep = (action: object) =>
  'type' in action && (action.type === 'GO_BACK' || action.type === 'RESET') && !isOwnStep(action)

/** Whether a browser's "forward" is about to bring back screens that `resetToRoute` has closed, after a sign-out say. */
export function revivesClosedScreens(action: object) {
  if (!('type' in action) || action.type !== 'RESET' || isOwnStep(action)) return false
  const {payload} = action as ReturnType<typeof CommonActions.reset>
  const lowest = payload?.routes[0]
  return !!lowest && 'key' in lowest && !!lowest.key && lowest.key !== openRoutes()[0]?.key
}

/** Closes everything above the nearest screen of this name, or opens it as the only one. */
export function returnToRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (isOpen(name)) navigation.dispatch(StackActions.popTo(name, params))
  else resetToRoute(name, ...([params] as Parameters<Name>))
}

export function closeRoute() {
  if (navigation.isReady() && navigation.canGoBack()) navigation.dispatch(ownStep(CommonActions.goBack()))
}

/** Closes exactly this screen, also from under others. */
export function closeScreen(key: string) {
  const target = navigation.getRootState()?.key
  navigation.dispatch(ownStep({...StackActions.pop(), source: key, target}))
}

/** Marks a step back that the app takes itself: unlike the system's back, no screen redirects it. */
export function ownStep<Action extends object>(action: Action): Action {
  return {...action, isOwnStep: true}
}

export function isOwnStep(action: object) {
  return 'isOwnStep' in action
}

export function popToFirstRoute() {
  if (navigation.isReady() && navigation.canGoBack()) navigation.dispatch(StackActions.popToTop())
}

/** What lies on the stack, lowest first. */
export function openRoutes() {
  return navigation.current?.getRootState()?.routes ?? []
}

export function isOpen(name: RouteName) {
  return openRoutes().some(route => route.name === name)
}

/** The screen that the person is on, whatever dialog or sheet lies over it. */
export function currentPageName() {
  return openRoutes().findLast(({name}) => name.startsWith('/'))?.name
}
