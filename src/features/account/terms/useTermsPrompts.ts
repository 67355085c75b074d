import {useIsFocused} from '@react-navigation/native'
import {autorun} from 'mobx'
import {useEffect} from 'react'
import {currentPageName, isOpen, navigation, openRoute, openRoutes, returnToRoute} from '@/design/navigation'
import {userDataState, type PendingLegalTerm} from '@/session/appState'

/** The documents of which the person was told; they are told again only of what the back end sends next. */
const announced = new WeakSet<PendingLegalTerm[]>()

function showTermsNoticeIfNeeded() {
  const {legalTerms, isAnswered} = userDataState
  // Of what the phone remembers, the person may have been told last time.
  const hasNews = isAnswered && legalTerms.some(({state}) => state === 'notify')
  if (!hasNews || announced.has(legalTerms) || isOpen('/terminos/aviso')) return
  announced.add(legalTerms)
  openRoute('/terminos/aviso')
}

const blockingPage = '/terminos/pendientes'

/** Over whatever page the person has reached meanwhile; a question that lies there is answered first. */
function showTermsBlockingIfNeeded() {
  if (!userDataState.hasBlockingTerms || currentPageName() === blockingPage) return
  if (!openRoutes().at(-1)?.name.startsWith('/')) return
  if (isOpen(blockingPage)) returnToRoute(blockingPage)
  else openRoute(blockingPage)
}

/** A moment later: whoever has just loaded the record is still opening home, which closes what lies over it. */
const soon = {scheduler: (run: () => void) => void setTimeout(run)}

/** Home tells of new terms, and nobody goes further without those that have to be accepted. */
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
