/*
 * Keeps the consents that a new user ticks and sends them with the registration. Terms and privacy
 * policies share one list of accepted documents, which is split by kind only when register builds
 * the request.
 */
import {makeAutoObservable, observableRef} from 'mobx'
import {showAlert} from '@/design/dialogs'
import {pageInFront} from '@/design/pageHandle'
import {tellUnmade} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {accepts} from '@/session/paymentMethods/paymentMethods'
import {preferredPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {signOut} from '@/features/account'
import {toPaymentChoice} from '../payment/parkingPayment'
import {openParkingScreen} from '../openParkingScreen'
import type {ConsentDocument, Newcomer} from '../parkingApi'
import {registerParkingUser} from '../parkingChanges'

type Kind = keyof Newcomer

const toSent = ({version, tipo}: ConsentDocument) => ({version, tipo})

/** The documents of the onboarding: all terms are required, privacy policies are optional. */
export class ParkingConsents {
  /**
   * Observed by reference, so every change must assign a new array; a push would not redraw the
   * checkboxes.
   */
  private accepted: ConsentDocument[] = []
  /** The state of the checkbox for all terms, which is the only one when the back end sends no terms. */
  private hasTickedAll = false

  /**
   * autoBind lets the screens destructure the methods, and lets this.has be handed to every and
   * filter.
   */
  constructor(readonly documents: Newcomer) {
    makeAutoObservable<this, 'accepted'>(this, {documents: false, accepted: observableRef}, {autoBind: true})
  }

  /**
   * every is true for an empty list, so without terms the user's own tick has to decide.
   */
  get hasAllTerms(): boolean {
    const {terms} = this.documents
    return terms.length ? terms.every(this.has) : this.hasTickedAll
  }

  /**
   * Compares by identity: pass the objects from documents, not copies.
   */
  has(document: ConsentDocument): boolean {
    return this.accepted.includes(document)
  }

  toggle(document: ConsentDocument) {
    this.accepted = this.has(document) ? this.accepted.filter(one => one !== document) : [...this.accepted, document]
  }

  /**
   * With one of three terms ticked this ticks all three; with three ticked it clears them. Terms
   * are filtered out before they are added, so none is listed twice and privacy consents stay.
   */
  toggleAllTerms() {
    const {terms} = this.documents
    const takesAll = !this.hasAllTerms
    this.hasTickedAll = takesAll
    this.accepted = [...this.accepted.filter(one => !terms.includes(one)), ...(takesAll ? terms : [])]
  }

  reset() {
    this.accepted = []
    this.hasTickedAll = false
  }

  logTerms() {
    const {terms} = this.documents
    if (!terms.length) return
    AmplitudService.logEvent('aceptaTerminosCondiciones', {
      funnel: 'Parking',
      consentimiento_datos_personales: this.has(terms[0]!),
      mall: terms.map(toSent),
    })
  }

  async register() {
    // Taken before the first await, while the page that started the registration is in front.
    const page = pageInFront()
    const method = preferredPaymentMethod(userDataState.current.formasDePago)
    const paying = method && accepts('parking', method.kind) ? method : undefined
    const choice = paying && (await toPaymentChoice(paying, {isRegistration: true}))
    // Stops only if an accepted method yielded no choice. Without such a method, registration goes
    // on with no payment fields.
    if (paying && !choice) return
    const sent = (kind: Kind) => this.documents[kind].filter(this.has).map(toSent)
    const answer = await registerParkingUser({...choice, TyC: sent('terms'), PoliticaPrivacidad: sent('privacy')})
    if (answer.kind !== 'answer') {
      return tellUnmade(answer, {
        title: '¡No hemos podido registrarte!',
        message: 'No hemos podido registrarte como nuevo usuario. Por favor, intenta nuevamente.',
        whether: 'tu registro en estacionamientos se completó',
        next: 'Toca “Continuar” otra vez.',
      })
    }
    if (!(await page.isBackInFront())) return
    const {code, message} = answer.data
    // Only codes 3 and 4 lead to the alert, and only 3 adds the sign-out button.
    if (code !== 3 && code !== 4) return openParkingScreen('registration', {number: 1, isFirst: true})
    await showAlert({
      kind: 'error',
      title: '¡No hemos podido registrarte!',
      message,
      primaryLabel: 'Salir',
      onPrimary: leaveService,
      ...(code === 3 && {secondaryLabel: 'Cerrar sesión', onSecondary: signOut}),
    })
  }
}
