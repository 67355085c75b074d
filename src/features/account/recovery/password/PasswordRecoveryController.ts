import {makeAutoObservable, runInAction} from 'mobx'
import {CodeCountdown, startCodeCountdown} from '../../../../design/notices/CodeCountdown'
import {showMessage} from '../../../../design/dialogs'
import {replaceRoute} from '../../../../design/navigation'
import {log} from '../../../../platform/log'
import {signOutLocally} from '../../../../session/home'
import {perUser} from '../../../../session/perUser'
import {passwordsMatch} from '../../../../values/inputChecks'
import {isValidRut} from '../../../../values/rut'
import type {AccountCallError} from '../../accountCall'
import {passwordSignIn} from '../../signIn/PasswordSignInController'
import {logSignInView} from '../../signIn/signInEvents'
import {requestRecoverySms, requestTemporaryPassword, saveNewPassword, tooManyTries} from './passwordRecoveryApi'
import {logPasswordRecoveryView, logPasswordSaveResult, logRutCheckResult, type Proof} from './passwordRecoveryEvents'

/** From a forgotten password to a new one. The code that proves the person is sent along with it. */
export class PasswordRecoveryController {
  mail = ''
  name = ''
  /** Without punctuation. */
  rut = ''
  /** The last ones of the phone that received a code. */
  phoneDigits = ''
  proof: Proof = 'mail'
  enteredCode = ''
  newPassword = ''
  repeatedPassword = ''
  private isRutRefused = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get rutValid() {
    return isValidRut(this.rut) && !this.isRutRefused
  }

  get saveEnabled() {
    return passwordsMatch(this.newPassword, this.repeatedPassword)
  }

  typeRut(rut: string) {
    this.rut = rut
    this.isRutRefused = false
  }

  typePassword(text: string) {
    this.newPassword = text
  }

  typeRepeatedPassword(text: string) {
    this.repeatedPassword = text
  }

  async startPasswordRecovery(mail: string, name: string) {
    Object.assign(this, {mail, name})
    if (await this.sendTemporaryPassword()) this.openMailScreen()
  }

  /** True when one is on its way. */
  async sendTemporaryPassword(): Promise<boolean> {
    const {data, error} = await requestTemporaryPassword()
    if (error) log.debug(`[sendTemporaryPassword] failed with ${error.statusCode}`)
    if (data?.message) await showMessage({message: data.message, primaryLabel: 'Aceptar'})
    if (!data?.mail) return false
    runInAction(() => (this.mail = data.mail))
    return true
  }

  async submitRecoveryRut() {
    if (!this.rutValid) return
    const phone = await this.sendRecoverySms()
    if (phone === undefined) return
    logRutCheckResult(phone ? 'OK' : 'NOK')
    if (phone) return this.openSmsScreen()
    await showMessage({
      title: 'Tuvimos un problema',
      message: 'El rut ingresado no corresponde a la cuenta. Intenta nuevamente o recupera tu acceso vía email.',
      primaryLabel: 'Reintentar',
    })
    runInAction(() => (this.isRutRefused = true))
  }

  resendSms() {
    CodeCountdown.stop()
    return this.sendRecoverySms()
  }

  /** Gives the last digits of the phone: none when the RUT is not the account's, nothing when the session has ended. */
  private async sendRecoverySms(): Promise<string | undefined> {
    const {data, error} = await requestRecoverySms(this.rut)
    if (error) return this.giveUp(error)
    if (data.phone) {
      runInAction(() => (this.phoneDigits = data.phone))
      startCodeCountdown()
    }
    return data.phone
  }

  openNewPasswordScreen(code: string, proof: Proof) {
    Object.assign(this, {proof, enteredCode: code, newPassword: '', repeatedPassword: ''})
    logPasswordRecoveryView(proof === 'rut' ? 'newPasswordByRut' : 'newPasswordByMail')
    replaceRoute('/recuperar-contrasena/nueva')
  }

  async submitNewPassword() {
    // Refused before, and no other could be sent then.
    if (!this.enteredCode) return this.askForNewCode()
    const {data, error} = await saveNewPassword(this.enteredCode, this.newPassword)
    logPasswordSaveResult(error ? (error.statusCode ? 'NOK' : error.message) : 'OK', this.proof)
    if (data) return this.returnToSignInPassword(data.name)
    if (error.statusCode) return this.giveUp(error)
    await showMessage({
      title: error.title,
      message: error.message,
      primaryLabel: this.proof === 'rut' ? 'Aceptar' : 'Reintentar',
      onPrimary: () => this.retryAfterPasswordRefusal(error),
    })
  }

  private async retryAfterPasswordRefusal({code}: AccountCallError) {
    if (code === tooManyTries) return signOutLocally()
    this.enteredCode = ''
    await this.askForNewCode()
  }

  private async askForNewCode() {
    if (this.proof === 'mail') {
      if (await this.sendTemporaryPassword()) this.openMailScreen()
    } else if (await this.resendSms()) {
      this.openSmsScreen()
    }
  }

  private returnToSignInPassword(name: string) {
    Object.assign(this, {enteredCode: '', newPassword: '', repeatedPassword: ''})
    runInAction(() => Object.assign(passwordSignIn(), {ownerName: name || this.name, password: ''}))
    logSignInView('password', false)
    replaceRoute('/ingreso/contrasena')
  }

  private async giveUp({statusCode, message}: AccountCallError): Promise<undefined> {
    log.debug(`[passwordRecovery] failed with ${statusCode}`)
    // The network room has then gone back to the start by itself.
    if (statusCode === '401' || statusCode === '403') return
    await showMessage({title: '¡Tuvimos un problema!', message, primaryLabel: 'Aceptar'})
    await signOutLocally()
  }

  private openMailScreen() {
    logPasswordRecoveryView('mail')
    replaceRoute('/recuperar-contrasena/correo')
  }

  openRutScreen() {
    CodeCountdown.stop()
    logPasswordRecoveryView('rut')
    replaceRoute('/recuperar-contrasena/rut')
  }

  private openSmsScreen() {
    logPasswordRecoveryView('sms')
    replaceRoute('/recuperar-contrasena/sms')
  }

  dispose() {
    CodeCountdown.stop()
  }
}

export const passwordRecovery = perUser(() => new PasswordRecoveryController())
