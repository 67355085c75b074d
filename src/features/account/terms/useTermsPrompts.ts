import {useIsFocused} from '@react-navigation/native'
import {autorun} from 'mobx'
import {useEffect} from 'react'
import {currentPageName, isOpen, navigation, openRoute, openRoutes, returnToRoute} from '@/design/navigation'
import {userDataState, type PendingLegalTerm} from '@/session/appState'

/** Lists of documents that the user has already been shown. A new response brings a new list. */
const announced = new WeakSet<PendingLegalTerm[]>()

function showTermsNoticeIfNeeded() {
  const {legalTerms, isAnswered} = userDataState
  // The stored record may contain a notice that the user has already closed.
  const hasNews = isAnswered && legalTerms.some(({state}) => state === 'notify')
  if (!hasNews || announced.has(legalTerms) || isOpen('/terminos/aviso')) return
  announced.add(legalTerms)
  openRoute('/terminos/aviso')
}

const blockingPage = '/terminos/pendientes'

/** Opens the page on top of any other. An open dialog is answered first. */
function showTermsBlockingIfNeeded() {
  if (!userDataState.hasBlockingTerms || currentPageName() === blockingPage) return
  if (!openRoutes().at(-1)?.name.startsWith('/')) return
  if (isOpen(blockingPage)) returnToRoute(blockingPage)
  else openRoute(blockingPage)
}

/** Delays the reaction: when the record arrives, home may just be opening, which closes the pages above it. */
const soon = {scheduler: (run: () => void) => void setTimeout(run)}

/** Shows new terms on home, and blocks the app until required terms are accepted. */
export function useTermsPrompts() {
  const isHomeInFront = useIsFocused()
  useEffect(() => (isHomeInFront ? autorun(showTermsNoticeIfNeeded, soon) : undefined), [isHomeInFront])
  useEffect(() => {
    const stopWatching = autorun(showTermsBlockingIfNeeded, soon)
    const stopListening = navigation.addListener('state', () => soon.scheduler(showTermsBlockingIfNeeded))
    return () => {
      stopWatching()
      stopListening()
    }
  }, [])
}
