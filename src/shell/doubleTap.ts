import {countStepsBack} from '@/design/controls/BackControl'
import {navigation, openRoutes} from '@/design/navigation'
import {afterContentChange, contentOf} from '@/design/pageContent'
import {afterLifecycleChange} from '@/platform/lifecycle'

/** Milliseconds between the touches of a double tap. Phones and computers count half a second, too. */
const maxPauseMs = 500
/** Users who go back several pages are quicker than that, and mean each tap. */
const maxPauseGoingBackMs = 300
/** Milliseconds in which nobody has read a new page and found a button on it. */
const unreadMs = 400
/** Milliseconds. No app handles a touch later than this. */
const maxDelayMs = 10_000
/** Points between the touches of a double tap. */
const maxDistance = 40

/** The place of a touch, and when it began in milliseconds. */
export type Touch = {at: number; x: number; y: number}

/** Identifies the page, dialog or sheet in front, and what it shows if it shows its result in place. */
function topKey() {
  const key = openRoutes().at(-1)?.key
  return `${key} ${contentOf(key)}`
}

/** The last touch, and the key of the page, dialog or sheet on which its series of quick taps began. */
let last = {at: -Infinity, x: 0, y: 0, page: topKey(), stepsBack: 0, /** By the app's clock. */ madeAt: 0}

/** The page, dialog or sheet in front, and when it appeared by the app's clock. */
let front = {key: topKey(), since: 0}

function noteFront() {
  if (topKey() !== front.key) front = {key: topKey(), since: Date.now()}
}

navigation.addListener('state', noteFront)
afterContentChange.add(noteFront)

// The clock of the touches stands still while a phone sleeps, and nobody ends a double tap afterwards.
afterLifecycleChange.add(() => void (last.at = -Infinity))

/** To be called when a touch or click begins. */
export function beginTouch(touch: Touch) {
  const isNext = Math.hypot(touch.x - last.x, touch.y - last.y) < maxDistance && isTooSoon(touch)
  const madeAt = Date.now() - delayOf(touch)
  last = {...touch, page: isNext ? last.page : topKey(), stepsBack: countStepsBack(), madeAt}
}

/**
 * Milliseconds since the touch was made: a busy app handles it late, and the next page appears even later. 0 if the
 * clock of the touches is not that of `performance`.
 */
function delayOf({at}: Touch) {
  const ms = performance.now() - at
  return ms > 0 && ms < maxDelayMs ? ms : 0
}

/** Whether a touch in the same place as the last one was meant for the page that the user saw then. */
function isTooSoon({at}: Touch) {
  const pause = at - last.at
  if (countStepsBack() > last.stepsBack) return pause < maxPauseGoingBackMs
  // A page that loads slowly may appear just under the touch of an impatient user.
  const shownMs = pause - (front.since - last.madeAt)
  return pause < maxPauseMs || shownMs < unreadMs
}

/**
 * Whether to ignore the last touch, because it is meant for another page than the one in front: a page has opened or
 * closed during the touch, or since the first half of the double tap.
 */
export const isStray = () => last.page !== topKey()
