import {closeService, openOver, openRoute} from '@/design/navigation'
import {askForInterestsAtHome} from './interests/interests'

/** Opens the home of a new wallet, and closes the pages on which it was opened. */
export function openFirstHome(): void {
  askForInterestsAtHome()
  closeService()
  void openOver(() => openRoute('/orvelpay', {isNew: true}))
}
