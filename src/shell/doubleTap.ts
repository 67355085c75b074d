import {openRoutes} from '@/design/navigation'

/** Milliseconds between the touches of a double tap. Nobody has read a new page and found a button on it within this time. */
const maxPauseMs = 300
/** Points between the touches of a double tap. */
const maxDistance = 40

/** The place of a touch, and when it began in milliseconds. */
export type Touch = {at: number; x: number; y: number}

/** The last touch, and the key of the page, dialog or sheet on which its series of quick taps began. */
let last: Touch & {page?: string} = {at: -Infinity, x: 0, y: 0}

const topKey = () => openRoutes().at(-1)?.key

/** To be called when a touch begins. With `isNew` it is not the second half of a double tap, however soon it comes. */
export function beginTouch(touch: Touch, isNew = false) {
  const isNext = touch.at - last.at < maxPauseMs && Math.hypot(touch.x - last.x, touch.y - last.y) < maxDistance
  last = {...touch, page: isNext && !isNew ? last.page : topKey()}
}

/**
 * Whether to ignore the last touch, because it is meant for another page than the one in front: a page has opened or
 * closed during the touch, or since the first half of the double tap.
 */
export const isStray = () => last.page !== topKey()
