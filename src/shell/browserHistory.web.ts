import {CommonActions} from '@react-navigation/native'
import {navigation, openRoutes} from '@/design/navigation'
import {isStepRefused} from '@/design/overlays/isStepRefused'
import {screenAddresses} from '@/platform/pages/appLinks.web'

/*
 * The browser's history has one entry for each open screen, so that one step back closes exactly one. React Navigation
 * looks for the entry of a screen by its address, which several screens may share, and joins screens that open together.
 */

/** Milliseconds. On a busy phone a step in the history takes almost as long. */
const maxStepMs = 1000
/** Milliseconds for a step without web pages in frames. If it was repeated too early, it would close two screens. */
const maxPlainStepMs = 5000

/** Returns how many screens lie below the one of this entry. */
const placeOf = (state: unknown) => (state as {place?: number} | null)?.place ?? 0

/** The browser's entry. After a reload it is the one of the page that was open, although the app begins at its first. */
let place = placeOf(history.state)
/** The highest entry, which the browser's forward may reach. */
let last = place
/** The screen of each entry, also of those that were closed, for the browser's forward. */
let shown = openRoutes()
/** The entry to which the app itself is taking the browser. */
let target: number | undefined
let timer: ReturnType<typeof setTimeout> | undefined
/** The length of the history after the last change by the app. */
let knownLength = 0
/** Whether web pages in frames may have added entries. After a reload this is unknown. */
let hasFrames = place > 0

/**
 * Whether the user has touched the page since their last step with the browser's buttons. Before that, no entry is added
 * above the lowest one: Chromium's back button would skip all entries of the app, and leave it.
 */
let isTouched = true

const depth = () => openRoutes().length - 1

/** Brings the history into line with the open screens. */
function update() {
  const routes = openRoutes()
  if (target !== undefined || !routes.length) return
  // The length alone does not tell: an entry of a frame may take the place of a page that lay over it.
  const hasNewFrames = history.length !== knownLength || !!document.querySelector('iframe')
  hasFrames = place > 0 && (hasFrames || hasNewFrames)
  shown = place < depth() ? routes : withClosed(routes)
  if (place > depth()) return go(depth())
  while (place < depth() && (isTouched || !place)) {
    last = ++place
    history.pushState({place}, '', addressOf(place))
  }
  history.replaceState({place}, '', addressOf(place))
  knownLength = history.length
}

/** Adds the closed screens that the browser's forward reaches. After one has closed under others, those stay open. */
function withClosed(routes: typeof shown) {
  // A new screen has taken the place of the steps before it, for example a receipt or, after a sign-out, the first page.
  if (shown.every(({key}) => key !== routes.at(-1)?.key)) return routes
  return [...routes, ...shown.slice(routes.length).filter(({key}) => routes.every(route => route.key !== key))]
}

/** Dialogs and sheets have the address of the page below them. */
const addressOf = (index: number) =>
  screenAddresses + (openRoutes().findLast(({name}, at) => at <= index && name.startsWith('/'))?.name ?? '/')

function go(to: number) {
  target = to
  history.go(to - place)
  timer = setTimeout(goOn, hasFrames ? maxStepMs : maxPlainStepMs)
}

/**
 * A web page in a frame may have added entries of its own, among which the app's entry stays the same. The app leaves
 * them all, even if it has opened another page since: otherwise the user's next steps back would change nothing.
 */
function goOn() {
  place = placeOf(history.state)
  const to = Math.min(target ?? place, depth())
  if (place > to) go(to)
  else arrive()
}

function arrive() {
  clearTimeout(timer)
  target = undefined
  place = placeOf(history.state)
  update()
}

/**
 * Carries out a step that the user has made with the browser's back or forward. A step back closes as many screens as
 * it has passed entries: the upper screens may have no entry yet.
 */
function follow(before: number) {
  const state = navigation.current?.getRootState()
  if (!state) return
  const {routes} = state
  const next = place < before ? routes.slice(0, place - before) : withClosed(routes).slice(0, place + 1)
  if (next.length === routes.length) return
  const isBack = next.length === routes.length - 1
  const action = isBack ? CommonActions.goBack() : CommonActions.reset({...state, index: next.length - 1, routes: next})
  if (!isStepRefused(action)) navigation.dispatch(action)
}

function onStep() {
  if (placeOf(history.state) === target) return arrive()
  clearTimeout(timer)
  target = undefined
  isTouched = false
  const before = place
  place = placeOf(history.state)
  follow(before)
  // A page that has refused the step keeps its entry.
  const kept = Math.min(depth(), last)
  if (place < kept) go(kept)
  else update()
}

function noteTouch() {
  if (isTouched) return
  isTouched = true
  update()
}

/** Gives each screen an address, and lets the browser's back and forward lead from one to the other. */
export function keepHistory(): void {
  addEventListener('popstate', onStep)
  for (const touch of ['mousedown', 'pointerup', 'keydown']) addEventListener(touch, noteTouch, true)
  navigation.addListener('ready', update)
  navigation.addListener('state', update)
}
