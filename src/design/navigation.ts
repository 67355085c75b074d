import {CommonActions, createNavigationContainerRef, StackActions} from '@react-navigation/native'
import {compareStructural} from 'mobx'

/**
 * All routes of the app with their parameters. Each feature declares its own:
 * `declare module '@/design/navigation' { interface Routes { '/profile': undefined } }`
 */
export interface Routes {
  '/': undefined
  '/hq': undefined
}

export type RouteName = keyof Routes
export type Parameters<Name extends RouteName> = undefined extends Routes[Name]
  ? [params?: Routes[Name]]
  : [params: Routes[Name]]

export const navigation = createNavigationContainerRef<Record<string, object | undefined>>()

let openedAt = 0

/** Opens a screen on top of the current one. A double tap opens it once. */
export function openRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (!navigation.isReady()) return
  const top = openRoutes().at(-1)
  if (top?.name === name && compareStructural(top.params, params) && Date.now() - openedAt < 500) return
  openedAt = Date.now()
  const threshold = thresholdsHere().at(-1)
  navigation.dispatch(StackActions.push(name, params))
  if (!threshold) return
  entrances.add(openRoutes().at(-1)?.key ?? '')
  thresholds.delete(threshold)
}

/** Keys of the first screens of services. Actions inside a service never close the screens below its entrance. */
const entrances = new Set<string>()

/**
 * The pages over which services are about to open. There may be several: the user can open another service while one is
 * still loading, and a service may open another one first, for example the wallet that it needs.
 */
const thresholds = new Set<{key: string}>()

const thresholdsHere = () => [...thresholds].filter(({key}) => successorOf(key) === currentPage()?.key)
const isEntering = () => thresholdsHere().length > 0

/**
 * Opens a service over the current page, for example from a link. The first page that `open` opens becomes the entrance
 * of the service, one step back from the current page, and nothing below it is closed or replaced.
 */
export async function openOver<Result>(open: () => Result): Promise<Awaited<Result>> {
  const threshold = {key: currentPage()?.key ?? ''}
  thresholds.add(threshold)
  try {
    return await open()
  } finally {
    thresholds.delete(threshold)
  }
}

/** Returns the index of the first screen of the current service. Home does not belong to any service. */
function entranceIndex() {
  const routes = openRoutes()
  if (isEntering()) return routes.length
  const index = routes.findLastIndex(({key}) => entrances.has(key))
  return index < 0 && routes[0]?.name === '/hq' ? 1 : Math.max(index, 0)
}

/**
 * Replaces the screen that the user has just tapped on, so that the steps of a flow do not pile up. After a wait
 * without the waiting overlay the user may be elsewhere: use `PageHandle`, which replaces exactly its own page.
 */
export function replaceRoute<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  const top = openRoutes().at(-1)
  // Home is never replaced, because every way back leads there.
  if (isEntering() || top?.name === '/hq') openRoute(name, ...params)
  else if (top) replaceScreen(top.key, name, ...params)
}

/** Keys of the screens that have replaced others, by the key of the replaced one. */
const successors = new Map<string, string>()

/** Returns the key of the screen that has replaced this one, or this key. */
export function successorOf(key: string): string {
  const successor = successors.get(key)
  return successor ? successorOf(successor) : key
}

/** Replaces exactly this screen, even if others lie over it. Returns the key of the new one. */
export function replaceScreen<Name extends RouteName>(key: string, name: Name, ...[params]: Parameters<Name>) {
  const index = openRoutes().findIndex(route => route.key === key)
  if (index < 0) return undefined
  const target = navigation.getRootState()?.key
  navigation.dispatch({...StackActions.replace(name, params), source: key, target})
  const successor = openRoutes()[index]?.key
  if (!successor || successor === key) return undefined
  successors.set(key, successor)
  if (entrances.has(key)) entrances.add(successor)
  return successor
}

/** Closes all screens and opens this one. */
export function resetToRoute<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  keepBelow(0, name, ...params)
}

/** Keeps the lowest `count` screens and replaces the others with this one. */
function keepBelow<Name extends RouteName>(count: number, name: Name, ...[params]: Parameters<Name>) {
  const state = navigation.current?.getRootState()
  if (!state) return
  const key = `${name}-${Date.now().toString(36)}`
  if (entrances.has(state.routes[count]?.key ?? '')) entrances.add(key)
  const routes = [...state.routes.slice(0, count), {name, params, key}]
  navigation.dispatch(ownStep(CommonActions.reset({...state, index: count, routes})))
}

/**
 * Whether the system makes this step: a key or gesture of the phone, or a button of the browser. A step forward, or over
 * several entries of the browser's history, is a `RESET`.
 */
export const isSystemStep = (action: object) =>
  'type' in action && ['GO_BACK', 'POP', 'RESET'].includes(String(action.type)) && !('isOwnStep' in action)

/**
 * Returns to the nearest screen of this name in the current service, or to home. If the service has no such screen, it
 * replaces all screens of the service, unless the service was opened from such a screen.
 */
export function returnToRoute<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  const routes = openRoutes()
  // A link may lead to the page that is already open.
  if (routes.at(-1)?.name === name) for (const threshold of thresholdsHere()) thresholds.delete(threshold)
  const start = entranceIndex()
  const isHere = routes.findLastIndex(route => route.name === name) >= start
  if (isHere || (name === '/hq' && routes[0]?.name === name)) navigation.dispatch(StackActions.popTo(name, params[0]))
  else if (start === routes.length) openRoute(name, ...params)
  // For example a card that a link has opened over the wallet's home. With parameters it may be another purchase.
  else if (!params[0] && routes[start - 1]?.name === name) closeService()
  else keepBelow(name === '/hq' ? 0 : start, name, ...params)
}

/** Returns the parameters of the screen to which `returnToRoute` would return in the current service. */
export function parametersInService<Name extends RouteName>(name: Name): Routes[Name] | undefined {
  const routes = openRoutes()
  const index = routes.findLastIndex(route => route.name === name)
  return index >= entranceIndex() ? (routes[index]?.params as Routes[Name]) : undefined
}

export function closeRoute() {
  if (navigation.isReady() && navigation.canGoBack()) navigation.dispatch(ownStep(CommonActions.goBack()))
}

/** Closes exactly this screen, even if others lie over it. */
export function closeScreen(key: string) {
  const target = navigation.getRootState()?.key
  navigation.dispatch(ownStep({...StackActions.pop(), source: key, target}))
}

/** Moves a screen from under others to the top, so that back leads to the previous one. */
export function raiseScreen(key: string) {
  const state = navigation.getRootState()
  const start = state?.routes.findIndex(route => route.key === key) ?? -1
  if (!state || start < 0) return
  // The dialogs and sheets of the page come along.
  const end = state.routes.findIndex(({name}, index) => index > start && name.startsWith('/'))
  if (end < 0) return
  entrances.add(key)
  const {routes: all} = state
  const routes = [...all.slice(0, start), ...all.slice(end), ...all.slice(start, end)]
  navigation.dispatch(ownStep(CommonActions.reset({...state, routes})))
}

/** Closes all screens above this one. */
export function returnToScreen(key: string) {
  const routes = openRoutes()
  const count = routes.length - 1 - routes.findIndex(route => route.key === key)
  if (count > 0 && count < routes.length) navigation.dispatch(ownStep(StackActions.pop(count)))
}

/** Marks a step back by the app itself, which screens do not intercept as they do with the system's back. */
export function ownStep<Action extends object>(action: Action): Action {
  return {...action, isOwnStep: true}
}

/** Whether the current page was opened directly, for example by a link. */
export const isEntrance = () => entrances.has(currentPage()?.key ?? '')

/** Closes the current service and returns to the page from which it was opened. */
export const closeService = () => keepLowest(entranceIndex())

/** Closes the service that contains the lowest screen of this name, and all screens above it. */
export function closeServiceOf(name: RouteName) {
  const lowest = openRoutes().findIndex(route => route.name === name)
  const entrance = openRoutes().findLastIndex(({key}, index) => index <= lowest && entrances.has(key))
  if (lowest > 0) keepLowest(Math.max(entrance, 1))
}

function keepLowest(count: number) {
  const closed = openRoutes().length - count
  if (closed > 0 && navigation.canGoBack()) navigation.dispatch(ownStep(StackActions.pop(closed)))
}

/** Resolves as soon as the open screens meet a condition. */
export const untilStack = (isSo: () => boolean) =>
  new Promise<void>(resolve => {
    if (isSo()) return resolve()
    const stop = navigation.addListener('state', () => {
      if (!isSo()) return
      stop()
      resolve()
    })
  })

/** Returns the open screens, lowest first. */
export function openRoutes() {
  return navigation.current?.getRootState()?.routes ?? []
}

export function isOpen(name: RouteName) {
  return openRoutes().some(route => route.name === name)
}

/** Returns the page that the user is on, ignoring dialogs and sheets above it. */
export const currentPage = () => openRoutes().findLast(({name}) => name.startsWith('/'))

export const currentPageName = () => currentPage()?.name
