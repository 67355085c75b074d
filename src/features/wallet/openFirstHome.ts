import {openRoute, returnToRoute} from '../../design/navigation'
import {askForInterestsAtHome} from './interests/interests'

/** The new wallet, with nothing of its opening below it. */
export function openFirstHome(): void {
  askForInterestsAtHome()
  returnToRoute('/hq')
  openRoute('/orvelpay', {isNew: true})
}
