import {useIsFocused} from '@react-navigation/native'
import {autorun} from 'mobx'
import {useEffect} from 'react'
import {currentPageName, isOpen, navigation, openRoute, openRoutes, returnToRoute} from '@/design/navigation'
import {userDataState, type PendingLegalTerm} from '@/session/appState'

/** Lists of documents whose notice was shown. Each response of the back end creates a new list. */
const announced = new WeakSet<PendingLegalTerm[]>()

function showTermsNoticeIfNeeded() {
  const {legalTerms, isAnswered} = userDataState
  // Only a record from the back end counts: the stored one may contain a notice that the user has already closed.
  const hasNews = isAnswered && legalTerms.some(({state}) => state === 'notify')
  if (!hasNews || announced.has(legalTerms) || isOpen('/terminos/aviso')) return
  announced.add(legalTerms)
  openRoute('/terminos/aviso')
}

const blockingPage = '/terminos/pendientes'

/** Opens the blocking page on top of any other. If a dialog is open, the page opens once the user has closed it. */
function showTermsBlockingIfNeeded() {
  if (!userDataState.hasBlockingTerms || currentPageName() === blockingPage) return
  if (!openRoutes().at(-1)?.name.startsWith('/')) return
  if (isOpen(blockingPage)) returnToRoute(blockingPage)
  else openRoute(blockingPage)
}

/** Delays the reactions: the record may arrive while home is opening, which closes the pages above it. */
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
