import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import type {createOnboardingPin} from '@/features/pin'
import {ContactDataForm} from '../contactData/ContactDataForm'
import {otherOccupation} from '../search/searchPages'

/** State of the identity check. */
export type Validation =
  | {kind: 'running' | 'passed'}
  /** The app has stopped waiting, but the wallet continues the check. */
  | {kind: 'overdue'}
  /** The user was not recognised, or the pictures were not taken. */
  | {kind: 'unrecognised' | 'unverified'}
  | {kind: 'refused'; title: string; message: string; canRetry: boolean}
  | {kind: 'failed'}

type NewPin = NonNullable<Awaited<ReturnType<typeof createOnboardingPin>>>

/** The data and progress of a new wallet. */
export class AccountOpening {
  readonly data = new ContactDataForm({
    direccion: '',
    numeroDireccion: '',
    profesion: '',
    profesionOtroFlag: false,
    numeroDpto: '',
  })
  paysTaxesAbroad = false
  /** What the current identity check is for: first the account, then its PIN. */
  purpose: 'account' | 'pin' = 'account'
  validation: Validation = {kind: 'running'}
  /** The chosen PIN, which waits for the identity check. */
  newPin: NewPin | undefined = undefined
  /** Whether the first page still has to remind the user to have their identity card ready. */
  remindsOfCard = true
  /** Shorter registration, with one page of questions and a list of finished steps. */
  isShort = false
  /** The account has its PIN, so that the registration is finished. */
  isComplete = false

  constructor() {
    makeAutoObservable(this, {newPin: false}, {autoBind: true})
  }

  get canLeaveAddress() {
    const {address, number, hasNoNumber} = this.data
    return !!address && (hasNoNumber || !!number.trim())
  }

  get canLeaveOccupation() {
    const {isOtherOccupation, typedOccupation, occupation} = this.data
    return !!(isOtherOccupation ? typedOccupation.trim() : occupation.trim())
  }

  setPaysTaxesAbroad(paysTaxesAbroad: boolean) {
    this.paysTaxesAbroad = paysTaxesAbroad
  }

  begin(isShort: boolean) {
    this.isShort = isShort
    // The shorter registration has no list of occupations.
    if (isShort) this.data.chooseOccupation(otherOccupation)
  }

  noteReminder() {
    this.remindsOfCard = false
  }

  startValidation(purpose: AccountOpening['purpose']) {
    this.purpose = purpose
    this.validation = {kind: 'running'}
  }

  endValidation(validation: Validation) {
    this.validation = validation
  }

  holdPin(newPin: NewPin) {
    this.newPin = newPin
  }

  complete() {
    this.isComplete = true
  }

  /** The data for opening the account, with the keys of the back end. */
  get registration() {
    const {direccion, numeroDireccion, numeroDpto, profesion} = this.data.data
    const {terminosCondiciones, politicaPrivacidad} = walletDocuments()
    return {
      direccion,
      numeroDireccion,
      numeroDpto,
      profesion,
      pagaImpuestosEnChile: this.paysTaxesAbroad ? 0 : 1,
      versionTerminosCondiciones: terminosCondiciones.version,
      versionPoliticaPrivacidad: politicaPrivacidad.version,
    }
  }
}

export const accountOpening = perUser(() => new AccountOpening())

/** The terms and texts for new wallets. */
export const walletDocuments = () => userDataState.current.configuracion.configuracionBilletera
