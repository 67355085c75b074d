import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {perUser} from '@/session/perUser'

type Need = {page: PageHandle; goOn: () => unknown}

/** What cannot go on without a wallet, and has sent the person to open one. */
const need = perUser((): {current?: Need} => ({}))

/** `goOn` runs once there is a wallet, on the page where the person is now. */
export function noteNeed(goOn?: () => unknown) {
  need().current = goOn && {page: pageInFront(), goOn}
}

/** Back to what needed the wallet, with all that was begun there. False where nothing did, or where that has been left. */
export function returnToNeed(): boolean {
  const {current} = need()
  noteNeed()
  if (!current?.page.isOpen) return false
  current.page.comeBack()
  OrvelToastController.show('Tu cuenta Orvel Pay está lista')
  current.goOn()
  return true
}
