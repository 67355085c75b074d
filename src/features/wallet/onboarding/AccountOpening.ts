import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import type {createOnboardingPin} from '@/features/pin'
import {ContactDataForm} from '../contactData/ContactDataForm'
import {otherOccupation} from '../search/searchPages'

/** What the wallet says of the person's pictures. */
export type Validation =
  | {kind: 'running' | 'passed'}
  /** It takes longer than anybody wants to wait; it goes on without us. */
  | {kind: 'overdue'}
  /** The pictures were not taken, or nobody knows what they show. */
  | {kind: 'unrecognised' | 'unverified'}
  | {kind: 'refused'; title: string; message: string; canRetry: boolean}
  | {kind: 'failed'}

type NewPin = NonNullable<Awaited<ReturnType<typeof createOnboardingPin>>>

/** Everything that somebody tells and shows to get a wallet. */
export class AccountOpening {
  readonly data = new ContactDataForm({
    direccion: '',
    numeroDireccion: '',
    profesion: '',
    profesionOtroFlag: false,
    numeroDpto: '',
  })
  paysTaxesAbroad = false
  /** Their identity is checked twice: for the account, then for its PIN. */
  purpose: 'account' | 'pin' = 'account'
  validation: Validation = {kind: 'running'}
  /** Chosen, but not yet confirmed by the person's face. */
  newPin: NewPin | undefined = undefined
  /** The identity card is asked for later: the first page says so once. */
  remindsOfCard = true
  /** The shorter way: one page of questions, and a list of what is done. */
  isShort = false
  /** The account has its PIN: nothing is left to do. */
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
    // That way has no list of occupations.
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

  /** What opens the account, with the keys of the back end. */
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

/** What the person agrees to, and the texts that invite them. */
export const walletDocuments = () => userDataState.current.configuracion.configuracionBilletera
