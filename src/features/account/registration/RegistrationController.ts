import {makeAutoObservable} from 'mobx'
import {perUser} from '@/session/perUser'
import {isValidEmail, passwordsMatch} from '@/values/inputChecks'
import {isValidRut} from '@/values/rut'
import {logFieldTap, logRegistrationClick} from './registrationEvents'

/** "appOrvel" are the app's terms, "politicaPrivacidad" is the privacy policy. */
export type TermsDocument = {type: string; version: number; link: string}

const emptyForm = () => ({
  email: '',
  /** Without punctuation. */
  rut: '',
  firstName: '',
  lastName: '',
  birthDate: undefined as Date | undefined,
  termsDocuments: [] as TermsDocument[],
})

/** The form of a new customer, which all steps of the registration share. */
export class RegistrationController {
  form = emptyForm()
  password = ''
  passwordRepeat = ''
  termsAccepted = false
  /** 0: the phone number has no account. 1: the user has chosen "Cambiar de cuenta". */
  entryMode: 0 | 1 = 0
  /** True until the user chooses a birth date. */
  personalDataPending = true

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get mailValid() {
    return isValidEmail(this.form.email)
  }

  get rutValid() {
    return isValidRut(this.form.rut)
  }

  get personalDataComplete() {
    const {firstName, lastName, birthDate} = this.form
    return !!firstName && !!lastName && !!birthDate
  }

  get passwordsMatch() {
    return passwordsMatch(this.password, this.passwordRepeat)
  }

  typeMail(text: string) {
    this.form.email = text.trim().toLowerCase()
  }

  typeRut(rut: string) {
    this.form.rut = rut
  }

  typeFirstName(text: string) {
    this.form.firstName = text
  }

  typeLastName(text: string) {
    this.form.lastName = text
  }

  chooseBirthDate(day: Date) {
    if (this.personalDataPending) logFieldTap('FechaDeNacimiento')
    this.personalDataPending = false
    this.form.birthDate = day
  }

  typePassword(text: string) {
    this.password = text
  }

  typePasswordRepeat(text: string) {
    this.passwordRepeat = text
  }

  toggleTerms() {
    logRegistrationClick('checbox_clic', 'appReg_terminosYCondiciones')
    this.termsAccepted = !this.termsAccepted
  }

  reset() {
    this.form = emptyForm()
    this.forgetPasswords()
    this.termsAccepted = false
    this.entryMode = 0
    this.personalDataPending = true
  }

  forgetPasswords() {
    this.password = ''
    this.passwordRepeat = ''
  }
}

export const registration = perUser(() => new RegistrationController())
