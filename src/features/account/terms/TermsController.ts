import {makeAutoObservable} from 'mobx'
import {closeRoute, currentPageName, openRoutes} from '@/design/navigation'
import {tellUnmade} from '@/network/change'
import {userDataState, type PendingLegalTerm} from '@/session/appState'
import {returnHome} from '@/session/home'
import {doWeHavePendingDynamicLinks} from '@/session/links'
import {perUser} from '@/session/perUser'
import {fetchUserRecord} from '@/session/userRecord'
import {rendered} from '@/values/records'
import {acceptPendingTerms, notifyTermsShown} from './termsApi'

/** The check boxes for documents that have changed. */
export class TermsController {
  checklistExpanded = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get documents(): PendingLegalTerm[] {
    return userDataState.legalTerms
  }

  get pending() {
    return this.documents.filter(({state}) => state !== 'accepted')
  }

  get acceptEnabled() {
    return this.pending.length > 0 && this.allChecked
  }

  get allChecked() {
    return this.pending.every(({accepted}) => accepted)
  }

  toggleChecklist() {
    this.checklistExpanded = !this.checklistExpanded
  }

  toggleTermsDocument(document: PendingLegalTerm) {
    document.accepted = !document.accepted
  }

  toggleAllTerms() {
    const accepted = !this.allChecked
    for (const document of this.pending) document.accepted = accepted
    this.checklistExpanded = true
  }

  resetTermsChecks() {
    for (const document of this.pending) document.accepted = false
    this.checklistExpanded = false
  }

  /** Closes the notice without waiting for the back end, because it only informs. */
  async closeTermsNotice() {
    const announced = this.documents.filter(({state}) => state === 'notify')
    void notifyTermsShown(announced)
    userDataState.noteTerms(announced, 'notified')
    this.resetTermsChecks()
    closeRoute()
    await doWeHavePendingDynamicLinks('terms')
  }

  async confirmTermsAcceptance() {
    // Afterwards the user continues where the terms have interrupted them: on home, or on the page below. The blocking page
    // closes as soon as the record shows the acceptance.
    const isStoppedElsewhere = currentPageName() === '/terminos/pendientes' && openRoutes().at(-2)?.name !== '/hq'
    const answer = await acceptPendingTerms(this.documents)
    if (answer.kind !== 'answer') {
      return tellUnmade(answer, {
        message: 'No pudimos guardar tu aceptación. Inténtalo de nuevo.',
        whether: 'tu aceptación quedó guardada',
        next: 'Toca “Aceptar” otra vez.',
      })
    }
    userDataState.noteTerms(this.pending, 'accepted')
    this.resetTermsChecks()
    void (isStoppedElsewhere ? fetchUserRecord() : returnHome())
    await doWeHavePendingDynamicLinks('terms')
  }
}

/**
 * Returns the document's name for use in a sentence. If the back end leaves it out, only the privacy policy has a
 * default.
 */
export const documentName = ({type, description}: PendingLegalTerm): string =>
  rendered(description) || (type === 'politicaPrivacidad' ? 'política de privacidad' : '')

export const terms = perUser(() => new TermsController())
