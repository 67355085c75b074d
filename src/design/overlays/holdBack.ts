import {onSystemBack} from '@/platform/phone/systemBack'
import {isSystemBack} from '../navigation'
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

/** Whether to ignore the browser's back or forward, because something is running. */
export const ignoresBrowserStep = (action: object) => (isWaiting() || loadingPages > 0) && isSystemBack(action)
