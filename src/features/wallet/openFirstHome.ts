import {closeService, openOver, openRoute} from '@/design/navigation'
import {askForInterestsAtHome} from './interests/interests'

/** The new wallet, with nothing of its opening below it. */
export function openFirstHome(): void {
  askForInterestsAtHome()
  closeService()
  void openOver(() => openRoute('/orvelpay', {isNew: true}))
}
