import {isBrowserStep, revivesClosedScreens} from '../navigation'
import {isWaiting} from '../waiting'

/** A browser's step that leads nowhere: what is under way is not left half done, and closed screens stay closed. */
export const isStepRefused = (action: object) => revivesClosedScreens(action) || (isWaiting() && isBrowserStep(action))
