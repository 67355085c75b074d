import {when} from 'mobx'
import {useEffect} from 'react'
import {CloseControl} from '@/design/controls/CloseControl'
import {closeRoute, closeScreen} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {terms} from './TermsController'
import {TermsPage} from './TermsPage'

const news = {picture: 'img_terms_condition_notify.svg', heading: 'Nuevos términos y condiciones app Orvel'}

/** Closes only when the terms are accepted, here or on another phone. */
export function TermsBlockingScreen({route}: {route: {key: string}}) {
  const {key} = route
  useEffect(
    () =>
      when(
        () => !userDataState.hasBlockingTerms,
        () => closeScreen(key),
      ),
    [key],
  )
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
