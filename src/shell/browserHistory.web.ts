import {CommonActions} from '@react-navigation/native'
import {navigation, openRoutes} from '@/design/navigation'
import {ignoresSystemStep} from '@/design/overlays/holdBack'
import {screenAddresses} from '@/platform/pages/appLinks.web'

/*
 * The browser's history has one entry for each open screen, so that one step back closes exactly one. React Navigation
 * looks for the entry of a screen by its address, which several screens may share, and joins screens that open together.
 *
 *   The app opens screens:            update
 *   The app closes screens:           update → go → arrive → update
 *   The user steps back or forward:   onStep → follow → update
 *
 * Steps in the history take a moment. As long as the app is travelling to an entry, `update` waits for `arrive`.
 */

/** After this many milliseconds without an event, the app looks where the browser is. Busy phones need almost as long. */
const maxStepMs = 1000
/** Milliseconds if no web page in a frame has added entries. A step that is repeated too early closes two screens. */
const maxPlainStepMs = 5000

/**
 * Returns the number of this entry: how many screens lie below its own. It is stored as `place`, because tabs from earlier
 * releases have it under that name.
 */
const entryOf = (state: unknown) => (state as {place?: number} | null)?.place ?? 0

/** The browser's entry. After a reload it is the one of the page that was open, although the app begins at its first. */
let entry = entryOf(history.state)
/** The browser's forward button reaches the entries up to this one. */
let highestEntry = entry
/** Also contains closed screens, for the browser's forward button. */
let screenOfEntry = openRoutes()
/** The entry to which the app itself is taking the browser. */
let travellingTo: number | undefined
let timer: ReturnType<typeof setTimeout> | undefined
/** The length of the history after the last change by the app. */
let knownLength = 0
/** Whether web pages in frames may have added entries. After a reload this is unknown. */
let hasFrames = entry > 0

const isSafari = () => navigator.vendor.startsWith('Apple')
const isFirefox = () => !navigator.vendor

/**
 * When the user has last touched the page. 0 if they have stepped back or forward since, or in Firefox if that touch has
 * added an entry.
 */
let touchedAt = 0
/**
 * Whether the app may add entries. Back buttons skip some, and would close several screens or leave the app: Chromium's
 * skips all if there was no touch since the last step, Firefox's those on which the user has touched nothing, and Safari's
 * those that were added ten seconds after the last touch.
 */
const isTouched = () => touchedAt > 0 && (!isSafari() || Date.now() - touchedAt < 9000)
/**
 * The entry above the lowest one was added without a touch, because there was no other. Only Safari still skips it once the
 * user has touched the page, so there the next touch adds it again.
 */
let isSkipped = false

const topScreen = () => openRoutes().length - 1

/** Brings the history into line with the open screens. */
function update() {
  const routes = openRoutes()
  if (travellingTo !== undefined || !routes.length) return
  // The length alone does not tell: an entry of a frame may take the place of a page that lay over it.
  const hasNewFrames = history.length !== knownLength || !!document.querySelector('iframe')
  hasFrames = entry > 0 && (hasFrames || hasNewFrames)
  const to = Math.min(topScreen(), usableEntry())
  if (to !== entry) return go(to)
  screenOfEntry = entry < topScreen() ? routes : withClosed(routes)
  // Without a second entry, the next step back would leave the app.
  while (entry < topScreen() && (isTouched() || !entry)) {
    highestEntry = ++entry
    history.pushState({place: entry}, '')
    isSkipped = isSafari() && !isTouched()
    if (isFirefox()) touchedAt = 0
  }
  history.replaceState({place: entry}, '', address())
  knownLength = history.length
}

/** Returns the highest entry that back buttons do not skip. */
function usableEntry(): number {
  // A screen that has opened by itself uses the entry of a closed one, or waits for the next touch.
  if (!isTouched()) return Math.max(entry, highestEntry)
  return isSkipped ? 0 : entry
}

/** Adds the closed screens that the browser's forward reaches. After one has closed under others, those stay open. */
function withClosed(routes: typeof screenOfEntry) {
  // A new screen has taken the place of the steps before it, for example a receipt or, after a sign-out, the first page.
  if (screenOfEntry.every(({key}) => key !== routes.at(-1)?.key)) return routes
  return [...routes, ...screenOfEntry.slice(routes.length).filter(({key}) => routes.every(route => route.key !== key))]
}

/** Dialogs and sheets have the address of the page below them. */
const address = () => screenAddresses + (openRoutes().findLast(({name}) => name.startsWith('/'))?.name ?? '/')

function go(to: number) {
  travellingTo = to
  history.go(to - entry)
  timer = setTimeout(goOn, hasFrames ? maxStepMs : maxPlainStepMs)
}

/**
 * A web page in a frame may have added entries of its own, among which the app's entry stays the same. The app leaves
 * them all, even if it has opened another page since: otherwise the user's next steps back would change nothing.
 */
function goOn() {
  entry = entryOf(history.state)
  const to = Math.min(travellingTo ?? entry, topScreen())
  if (entry > to) go(to)
  else arrive()
}

function arrive() {
  clearTimeout(timer)
  travellingTo = undefined
  entry = entryOf(history.state)
  // A web page in a frame may have removed the entries above, or spoilt them: Safari would load the app again there.
  if (hasFrames) highestEntry = entry
  update()
}

function onStep({state}: PopStateEvent) {
  // After a web page in a frame has added entries, Safari's `history.state` is still the one of the previous entry.
  history.replaceState(state, '')
  if (entryOf(state) === travellingTo) return arrive()
  clearTimeout(timer)
  travellingTo = undefined
  touchedAt = 0
  const previous = entry
  entry = entryOf(state)
  follow(previous)
  // Also returns to the entry of a page that has refused the step.
  update()
}

/**
 * Carries out a step that the user has made with the browser's back or forward button. A step back closes as many
 * screens as it has passed entries, because the upper screens may have no entry yet.
 */
function follow(previous: number) {
  const state = navigation.current?.getRootState()
  if (!state) return
  const {routes} = state
  const stepsBack = previous - entry
  const next =
    stepsBack > 0 ? routes.slice(0, Math.max(routes.length - stepsBack, 1)) : withClosed(routes).slice(0, entry + 1)
  if (next.length === routes.length) return
  const isBack = next.length === routes.length - 1
  const action = isBack ? CommonActions.goBack() : CommonActions.reset({...state, index: next.length - 1, routes: next})
  if (!ignoresSystemStep(action)) navigation.dispatch(action)
}

/** Alt with an arrow key is a step back. Chromium counts neither Escape nor modifier keys as a touch. */
const isNoTouch = ({key, altKey, ctrlKey, metaKey}: KeyboardEvent) =>
  altKey || ctrlKey || metaKey || key === 'Escape' || key === 'Shift'

function noteTouch(event: Event) {
  if (event instanceof KeyboardEvent && isNoTouch(event)) return
  const isFirst = !isTouched()
  touchedAt = Date.now()
  if (isFirst) update()
}

/** Gives each screen an address, and lets the browser's back and forward lead from one to the other. */
export function keepHistory(): void {
  addEventListener('popstate', onStep)
  // When the user comes back from another website, its entry has taken the place of those above.
  addEventListener('pagehide', () => (highestEntry = entry))
  for (const touch of ['mousedown', 'pointerup', 'keydown']) addEventListener(touch, noteTouch, true)
  navigation.addListener('ready', update)
  navigation.addListener('state', update)
}
