import {makeAutoObservable} from 'mobx'
import {showMessage} from '@/design/dialogs'
import {closeRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {notMade, tellFailure, tellUnmade} from '@/network/change'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {perUser} from '@/session/perUser'
import {fetchAsyncHomeInfoFromAPI, fetchUserRecord} from '@/session/userRecord'
import {yearMonthDay} from '@/values/dates'
import {isAtLeast18YearsOld} from '@/values/inputChecks'
import type {EmailNotVeriefiedMsgType, Gender} from '@/values/enumerations'
import {EmailValidation} from './EmailValidation'
import {genders, readGender} from './gender'
import {sendProfile} from './profileApi'
import {logProfileEvent} from './profileEvents'

type Typed = {name?: string; surname?: string; birthDate?: Date; gender?: Gender; mail?: string}

/** The form in which users change their own data. */
export class ProfileFormController {
  /**
   * Only the fields that the user has changed. The others show the user's record, even if that is updated meanwhile.
   */
  private typed: Typed = {}
  /** How many of the form's pages are open. */
  private pages = 0
  readonly emailValidation = new EmailValidation(this)

  constructor() {
    makeAutoObservable(this, {emailValidation: false}, {autoBind: true})
  }

  /** Resets the form to the known record. If a link opens the form on top of itself, the typed text stays. */
  open() {
    if (this.pages++) return
    this.typed = {}
    this.emailValidation.resetEmailCode()
    fetchAsyncHomeInfoFromAPI()
  }

  close() {
    this.pages--
  }

  private get known() {
    return userDataState.current.usuario
  }

  get name() {
    return this.typed.name ?? this.known.nombre
  }

  get surname() {
    return this.typed.surname ?? this.known.apellido
  }

  get birthDate() {
    return this.typed.birthDate ?? readBirthDate(this.known.fechaNacimiento)
  }

  get gender() {
    return this.typed.gender ?? readGender(this.known.genero)
  }

  get mail() {
    return this.typed.mail ?? this.known.mail
  }

  set mail(text: string) {
    this.typed.mail = text
  }

  get isMailValidated() {
    const {mail, mailValidado} = this.known
    return mail !== '' && mailValidado !== 0 && this.mail === mail
  }

  get saveEnabled() {
    return this.name !== '' && this.surname !== '' && this.isMailValidated
  }

  get isProfileModified() {
    const {nombre, apellido, mail} = this.known
    return (
      this.name.trim() !== nombre.trim() ||
      this.surname.trim() !== apellido.trim() ||
      this.mail.trim() !== mail.trim() ||
      this.isGenderModified ||
      this.isBirthDateModified
    )
  }

  private get isGenderModified() {
    return this.gender !== readGender(this.known.genero)
  }

  private get isBirthDateModified() {
    return yearMonthDay(this.birthDate) !== yearMonthDay(readBirthDate(this.known.fechaNacimiento))
  }

  get emailNotice(): EmailNotVeriefiedMsgType {
    if (this.isMailValidated) return 'none'
    return this.isProfileModified ? 'modifiedData' : 'security'
  }

  typeName(text: string) {
    this.typed.name = text
  }

  typeSurname(text: string) {
    this.typed.surname = text
  }

  setBirthDate(day: Date) {
    this.typed.birthDate = day
  }

  selectGender(gender: Gender) {
    this.typed.gender = gender
  }

  onEmailChanged(text: string) {
    this.mail = text
  }

  async saveProfile() {
    const page = pageInFront()
    if (!isAtLeast18YearsOld(this.birthDate)) {
      await showMessage({message: 'Para guardar, debes ser mayor de 18 años', primaryLabel: 'Aceptar'})
      return
    }
    // Name and surname are always sent. Outdated ones would undo a change that was made on another phone, perhaps while
    // this form was open.
    const outcome = await fetchUserRecord({showLoader: true})
    if (outcome === 'ended') return
    if (outcome === 'failed') return tellFailure(notMade, {message: notSaved})
    const changes = {
      nombre: this.name.trim(),
      apellido: this.surname.trim(),
      ...(this.isBirthDateModified && {fechaNacimiento: yearMonthDay(this.birthDate)}),
      ...(this.isGenderModified && {genero: genders.indexOf(this.gender)}),
    }
    const answer = await sendProfile(changes)
    if (answer.kind !== 'answer') {
      return tellUnmade(answer, {
        message: notSaved,
        whether: 'tus datos se guardaron',
        next: 'Toca “Guardar” otra vez.',
      })
    }
    const {fechaNacimiento, genero} = this.known
    userDataState.setProfile({fechaNacimiento, genero, ...changes})
    logProfileEvent('perfil_guardar')
    // A user who has followed a link meanwhile stays there.
    if (await page.isBackInFront()) void leaveService()
  }

  /** Warns the user that an e-mail that was not validated is not saved. */
  async confirmLeaveProfile() {
    if (this.isMailValidated) return closeRoute()
    await showMessage({
      title: '¿Salir sin validar?',
      message: 'Tu correo no se ha validado y al salir tu información quedara desactualizada',
      primaryLabel: 'Salir',
      onPrimary: closeRoute,
      secondaryLabel: 'Cancelar',
    })
  }
}

const notSaved = '😕 Lo sentimos ha ocurrido un error actualizando los datos de tu perfil, por favor revisa tu conexión'

/** Reads "yyyy-MM-dd". Users without a birth date start with the first day of 2000. */
function readBirthDate(text: string) {
  const [, year, month, day] = (/^(\d{4})-(\d\d)-(\d\d)/.exec(text) ?? ['', '2000', '01', '01']).map(Number)
  return new Date(year!, month! - 1, day)
}

export const profileForm = perUser(() => new ProfileFormController())
