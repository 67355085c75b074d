import {onSystemBack} from '@/platform/phone/systemBack'
import {isSystemStep} from '../navigation'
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

/** Whether to ignore a step by the system, because something is running. */
export const ignoresSystemStep = (action: object) => (isWaiting() || loadingPages > 0) && isSystemStep(action)
