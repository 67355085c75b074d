import {useRoute} from '@react-navigation/native'
import {when} from 'mobx'
import {useEffect} from 'react'
import {CloseControl} from '@/design/controls/CloseControl'
import {closeRoute, closeScreen} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {terms} from './TermsController'
import {TermsPage} from './TermsPage'

const news = {picture: 'img_terms_condition_notify.svg', heading: 'Nuevos términos y condiciones app Orvel'}

/** Closes the page as soon as its terms are accepted, here or on another phone. */
function useClosedOnce(isDone: () => boolean) {
  const {key} = useRoute()
  useEffect(() => when(isDone, () => closeScreen(key)), [isDone, key])
}

const isNothingBlocked = () => !userDataState.hasBlockingTerms
const isNothingPending = () => !terms().pending.length

export function TermsBlockingScreen() {
  useClosedOnce(isNothingBlocked)
  return (
    <TermsPage
      picture="img_terms_conditions_awarner.svg"
      heading="Tu privacidad nos importa"
      subtitle="Hemos actualizado nuestras políticas y condiciones de servicio en app Orvel"
      bar={{hasBack: false, onBack: () => {}}}
    />
  )
}

export function TermsNoticeScreen() {
  // The blocking page, which lists all documents, may have opened over this one.
  useClosedOnce(isNothingPending)
  return (
    <TermsPage
      {...news}
      bar={{
        hasBack: false,
        action: <CloseControl onPress={terms().closeTermsNotice} />,
      }}
    />
  )
}

/** Opened from the side menu. Lists all documents, accepted or not. */
export function TermsScreen() {
  const leave = () => {
    terms().resetTermsChecks()
    closeRoute()
  }
  return <TermsPage {...news} showAccepted bar={{title: 'Términos y condiciones', onBack: leave}} />
}
