import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {perUser} from '@/session/perUser'

type Need = {page: PageHandle; goOn: () => unknown}

/** The page and action that wait until the user has opened a wallet. */
const need = perUser((): {current?: Need} => ({}))

/** Remembers the current page, and calls `goOn` there once the user has a wallet. */
export function noteNeed(goOn?: () => unknown) {
  need().current = goOn && {page: pageInFront(), goOn}
}

/** Returns to the page that needed the wallet. Returns `false` when there is none, or when it was closed. */
export function returnToNeed(): boolean {
  const {current} = need()
  noteNeed()
  if (!current?.page.isOpen) return false
  current.page.comeBack()
  OrvelToastController.show('Tu cuenta Orvel Pay está lista')
  current.goOn()
  return true
}
