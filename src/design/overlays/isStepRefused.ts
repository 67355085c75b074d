import {onSystemBack} from '@/platform/phone/systemBack'
import {isBrowserStep, revivesClosedScreens} from '../navigation'
import {isWaiting} from '../waiting'

let loadingPages = 0

/**
 * Blocks the system's back while a page is being rendered that will define its own. Returns a function that ends this.
 */
export function holdBack(): () => void {
  loadingPages++
  const stopListening = onSystemBack(() => true)
  return () => {
    loadingPages--
    stopListening()
  }
}

/**
 * Whether to ignore the browser's back or forward: while something is running, and when it would restore closed
 * screens.
 */
export const isStepRefused = (action: object) =>
  revivesClosedScreens(action) || ((isWaiting() || loadingPages > 0) && isBrowserStep(action))
