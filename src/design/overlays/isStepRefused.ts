import {onSystemBack} from '@/platform/phone/systemBack'
import {isBrowserStep, revivesClosedScreens} from '../navigation'
import {isWaiting} from '../waiting'

let comingPages = 0

/** A page that is being drawn will say what leads back from it: until the result is called, nothing does. */
export function holdBack(): () => void {
  comingPages++
  const stopListening = onSystemBack(() => true)
  return () => {
    comingPages--
    stopListening()
  }
}

/** A browser's step that leads nowhere: what is under way is not left half done, and closed screens stay closed. */
export const isStepRefused = (action: object) =>
  revivesClosedScreens(action) || ((isWaiting() || comingPages > 0) && isBrowserStep(action))
