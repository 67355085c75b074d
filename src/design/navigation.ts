import {CommonActions, createNavigationContainerRef, StackActions} from '@react-navigation/native'
import {compareStructural} from 'mobx'

/**
 * Every route of the app with its parameters. A feature declares its own:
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

/** The stack as a browser's history has it. */
let recorded: object | undefined
const waiting = new Set<() => void>()

navigation.addListener('ready', () => void (recorded = navigation.getRootState()))
navigation.addListener('state', () => {
  const now = navigation.getRootState()
  // The history hears of it at the same moment.
  setTimeout(() => {
    if (now !== navigation.getRootState()) return
    recorded = now
    waiting.values().next().value?.()
  })
})

/**
 * A browser takes what happens at once for one step, and its back would undo all of it. This happens now, or as soon as
 * the last step stands in the history.
 */
export function asOwnStep(act: () => void): void {
  if (!recorded || recorded === navigation.getRootState()) return act()
  const go = () => {
    if (waiting.delete(go)) act()
  }
  waiting.add(go)
  setTimeout(go, 1000)
}

let openedAt = 0

/** Puts a screen on top of the current one. Two quick taps open it once. */
export function openRoute<Name extends RouteName>(name: Name, ...[params]: Parameters<Name>) {
  if (!navigation.isReady()) return
  const top = openRoutes().at(-1)
  if (top?.name === name && compareStructural(top.params, params) && Date.now() - openedAt < 500) return
  openedAt = Date.now()
  const isEntrance = isEntering()
  navigation.dispatch(StackActions.push(name, params))
  if (!isEntrance) return
  entrances.add(openRoutes().at(-1)?.key ?? '')
  threshold = undefined
}

/** Where services begin on the stack: nothing that they do closes what lies below. */
const entrances = new Set<string>()

/** The page over which a service is about to open. */
let threshold: string | undefined

const isEntering = () => !!threshold && successorOf(threshold) === currentPage()?.key

/**
 * For what does not belong to the page that the person is on, a link say. The first page that it opens is the entrance of a
 * service, one step back from that page, and nothing is closed or replaced on the way there.
 */
export async function openOver<Result>(open: () => Result): Promise<Awaited<Result>> {
  // Whoever is sent away for something on the way to a service has yet to enter it.
  const outer = threshold
  threshold = currentPage()?.key
  try {
    return await open()
  } finally {
    threshold = outer
  }
}

/** Where on the stack the service begins in which the person is: home is no part of one. */
function entranceIndex() {
  const routes = openRoutes()
  if (isEntering()) return routes.length
  const index = routes.findLastIndex(({key}) => entrances.has(key))
  return index < 0 && routes[0]?.name === '/hq' ? 1 : Math.max(index, 0)
}

/**
 * Puts a screen in the place of the one that the person has just tapped on: the steps of one flow do not pile up. After a
 * wait that is not under the overlay they may be elsewhere: `PageHandle` replaces exactly what was theirs.
 */
export function replaceRoute<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  const top = openRoutes().at(-1)
  if (isEntering()) openRoute(name, ...params)
  else if (top) replaceScreen(top.key, name, ...params)
}

/** What has taken the place of a screen. */
const successors = new Map<string, string>()

/** A browser's history remembers screens whose place another one has taken since. */
export function successorOf(key: string): string {
  const successor = successors.get(key)
  return successor ? successorOf(successor) : key
}

/** Puts a screen in the place of exactly this one, also under others. Gives its key. */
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

/** Leaves nothing but this screen. */
export function resetToRoute<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  keepBelow(0, name, ...params)
}

/** Puts a screen in the place of all above the lowest ones. */
function keepBelow<Name extends RouteName>(count: number, name: Name, ...[params]: Parameters<Name>) {
  const state = navigation.current?.getRootState()
  if (!state) return
  // Staying the same navigator takes the closed screens out of the browser's history: back must not show them again.
  const key = `${name}-${Date.now().toString(36)}`
  if (entrances.has(state.routes[count]?.key ?? '')) entrances.add(key)
  const routes = [...state.routes.slice(0, count), {name, params, key}]
  navigation.dispatch(ownStep(CommonActions.reset({...state, index: count, routes})))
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

/**
 * Back to the nearest screen of this name in the service in which the person is, or to home. Where the service has none, it
 * takes the place of all that the service has opened.
 */
export function returnToRoute<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  const routes = openRoutes()
  // A link to where the person is already.
  if (routes.at(-1)?.name === name) threshold = undefined
  const start = entranceIndex()
  const isHere = routes.findLastIndex(route => route.name === name) >= start
  if (isHere || (name === '/hq' && routes[0]?.name === name)) navigation.dispatch(StackActions.popTo(name, params[0]))
  else if (start === routes.length) openRoute(name, ...params)
  else keepBelow(name === '/hq' ? 0 : start, name, ...params)
}

export function closeRoute() {
  if (navigation.isReady() && navigation.canGoBack()) navigation.dispatch(ownStep(CommonActions.goBack()))
}

/** Closes exactly this screen, also from under others. */
export function closeScreen(key: string) {
  const target = navigation.getRootState()?.key
  navigation.dispatch(ownStep({...StackActions.pop(), source: key, target}))
}

/** Brings a screen from under others to whoever is on those: it is one step back from them. */
export function raiseScreen(key: string) {
  const state = navigation.getRootState()
  const raised = state?.routes.find(route => route.key === key)
  if (!state || !raised || raised === state.routes.at(-1)) return
  entrances.add(key)
  const routes = [...state.routes.filter(route => route !== raised), raised]
  navigation.dispatch(ownStep(CommonActions.reset({...state, routes})))
}

/** Closes all that lies over this screen. */
export function returnToScreen(key: string) {
  const routes = openRoutes()
  const count = routes.length - 1 - routes.findIndex(route => route.key === key)
  if (count > 0 && count < routes.length) navigation.dispatch(ownStep(StackActions.pop(count)))
}

/** Marks a step back that the app takes itself: unlike the system's back, no screen redirects it. */
export function ownStep<Action extends object>(action: Action): Action {
  return {...action, isOwnStep: true}
}

export function isOwnStep(action: object) {
  return 'isOwnStep' in action
}

/** Whether a link or the like has led straight to the page that the person is on. */
export const isEntrance = () => entrances.has(currentPage()?.key ?? '')

/** Leaves the service that the person is in, for what lay below it when it was opened. */
export const closeService = () => keepLowest(entranceIndex())

/** Leaves the service to which the lowest screen of this name belongs, and whatever lies over it. */
export function closeServiceOf(name: RouteName) {
  const lowest = openRoutes().findIndex(route => route.name === name)
  const entrance = openRoutes().findLastIndex(({key}, index) => index <= lowest && entrances.has(key))
  if (lowest > 0) keepLowest(Math.max(entrance, 1))
}

function keepLowest(count: number) {
  const closed = openRoutes().length - count
  if (closed > 0 && navigation.canGoBack()) navigation.dispatch(ownStep(StackActions.pop(closed)))
}

/** Resolves as soon as the open screens are so. */
export const untilStack = (isSo: () => boolean) =>
  new Promise<void>(resolve => {
    if (isSo()) return resolve()
    const stop = navigation.addListener('state', () => {
      if (!isSo()) return
      stop()
      resolve()
    })
  })

/** What lies on the stack, lowest first. */
export function openRoutes() {
  return navigation.current?.getRootState()?.routes ?? []
}

export function isOpen(name: RouteName) {
  return openRoutes().some(route => route.name === name)
}

/** The screen that the person is on, whatever dialog or sheet lies over it. */
export const currentPage = () => openRoutes().findLast(({name}) => name.startsWith('/'))

export const currentPageName = () => currentPage()?.name
