import {makeAutoObservable, runInAction} from 'mobx'
import {showMessage} from '../../../design/dialogs'
import {closeRoute} from '../../../design/navigation'
import {userDataState} from '../../../session/appState'
import {getBiometricPreference, saveBiometricsPreference} from '../../../session/keys/biometricPreference'
import {goToHQ} from '../../../session/home'
import {perUser} from '../../../session/perUser'
import {yearMonthDay} from '../../../values/dates'
import {isAtLeast18YearsOld} from '../../../values/inputChecks'
import type {EmailNotVeriefiedMsgType, Gender} from '../../../values/enumerations'
import {EmailValidation} from './EmailValidation'
import {genders, readGender} from './gender'
import {sendProfile} from './profileApi'
import {logProfileEvent} from './profileEvents'

/** What the person is changing of their own record. */
export class ProfileFormController {
  name = ''
  surname = ''
  birthDate = new Date(2000, 0, 1)
  gender: Gender = 'none'
  mail = ''
  /** The address that is known to be the person's, if there is one. */
  validatedMail: string | undefined = undefined
  private biometrics: boolean | undefined = undefined
  readonly emailValidation = new EmailValidation(this)

  constructor() {
    makeAutoObservable(this, {emailValidation: false}, {autoBind: true})
  }

  /** Begins anew with what the back end knows. */
  async open() {
    const {nombre, apellido, fechaNacimiento, genero, mail, mailValidado} = userDataState.current.usuario
    this.name = nombre
    this.surname = apellido
    this.birthDate = readBirthDate(fechaNacimiento)
    this.gender = readGender(genero)
    this.mail = mail
    this.validatedMail = mailValidado === 0 ? undefined : mail
    this.emailValidation.forget()
    const biometrics = await getBiometricPreference()
    runInAction(() => (this.biometrics = biometrics))
  }

  get isMailValidated() {
    return this.mail === this.validatedMail
  }

  get saveEnabled() {
    return this.name !== '' && this.surname !== '' && this.isMailValidated
  }

  get isProfileModified() {
    const {nombre, apellido, mail, genero} = userDataState.current.usuario
    return (
      this.name.trim() !== nombre.trim() ||
      this.surname.trim() !== apellido.trim() ||
      this.mail.trim() !== mail.trim() ||
      this.gender !== readGender(genero) ||
      this.isBirthDateModified
    )
  }

  private get isBirthDateModified() {
    return yearMonthDay(this.birthDate) !== yearMonthDay(readBirthDate(userDataState.current.usuario.fechaNacimiento))
  }

  get emailNotice(): EmailNotVeriefiedMsgType {
    if (this.isMailValidated) return 'none'
    return this.isProfileModified ? 'modifiedData' : 'security'
  }

  typeName(text: string) {
    this.name = text
  }

  typeSurname(text: string) {
    this.surname = text
  }

  setBirthDate(day: Date) {
    this.birthDate = day
  }

  selectGender(gender: Gender) {
    this.gender = gender
  }

  onEmailChanged(text: string) {
    this.mail = text
  }

  async saveProfile() {
    if (!isAtLeast18YearsOld(this.birthDate)) {
      await showMessage({message: 'Para guardar, debes ser mayor de 18 años', primaryLabel: 'Aceptar'})
      return
    }
    const outcome = await sendProfile({
      nombre: this.name.trim(),
      apellido: this.surname.trim(),
      ...(this.isBirthDateModified && {fechaNacimiento: yearMonthDay(this.birthDate)}),
      ...(this.gender !== 'none' && {genero: genders.indexOf(this.gender)}),
    })
    if (outcome === 'signedOut') return
    if (outcome === 'failed') {
      await showMessage({
        message:
          '😕 Lo sentimos ha ocurrido un error actualizando los datos de tu perfil, por favor revisa tu conexión',
        primaryLabel: 'Entendido',
      })
      return
    }
    if (this.biometrics !== undefined) await saveBiometricsPreference(this.biometrics)
    void goToHQ()
    logProfileEvent('perfil_guardar')
  }

  /** An address without proof is not kept: the person should know before leaving. */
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

/** From "yyyy-MM-dd"; who has never told theirs begins with the first day of 2000. */
function readBirthDate(text: string) {
  const [, year, month, day] = (/^(\d{4})-(\d\d)-(\d\d)/.exec(text) ?? ['', '2000', '01', '01']).map(Number)
  return new Date(year!, month! - 1, day)
}

export const profileForm = perUser(() => new ProfileFormController())
