import {makeAutoObservable, runInAction} from 'mobx'
import {CodeCountdown, startCodeCountdown} from '@/design/notices/CodeCountdown'
import {showMessage} from '@/design/dialogs'
import {replaceRoute} from '@/design/navigation'
import {tellUnmade, type Unmade} from '@/network/change'
import type {Refused} from '@/network/operation'
import {signOutLocally} from '@/session/home'
import {perUser} from '@/session/perUser'
import {passwordsMatch} from '@/values/inputChecks'
import {isValidRut} from '@/values/rut'
import {refusalTitle, tellUnsent} from '../../accountStep'
import {passwordSignIn} from '../../signIn/PasswordSignInController'
import {logSignInView} from '../../signIn/signInEvents'
import {
  isCodeRefused,
  isLastTry,
  isRutOfAnother,
  requestRecoverySms,
  requestTemporaryPassword,
  saveNewPassword,
} from './passwordRecoveryApi'
import {logPasswordRecoveryView, logPasswordSaveResult, logRutCheckResult, type Proof} from './passwordRecoveryEvents'

/** Replaces a forgotten password. The code that proves the user's identity is sent together with the new password. */
export class PasswordRecoveryController {
  mail = ''
  name = ''
  /** Without punctuation. */
  rut = ''
  /** Last digits of the phone that received a code. */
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
    Object.assign(this, {mail, name, rut: ''})
    if (await this.sendTemporaryPassword()) this.openMailScreen()
  }

  /** Returns whether a temporary password was sent. If the response has no address, the one from the sign-in stays. */
  async sendTemporaryPassword(): Promise<boolean> {
    const answer = await requestTemporaryPassword()
    if (answer.kind !== 'answer') {
      await tellUnsent(answer)
      return false
    }
    const {mail = this.mail} = answer.data
    if (mail) runInAction(() => (this.mail = mail))
    return !!mail
  }

  async submitRecoveryRut() {
    if (!this.rutValid) return
    const answer = await this.sendRecoverySms()
    if (answer.kind !== 'answer') return this.tellNoSms(answer)
    logRutCheckResult('OK')
    this.openSmsScreen()
  }

  /** Returns whether another code was sent. */
  async resendSms(): Promise<boolean> {
    const answer = await this.sendRecoverySms()
    if (answer.kind !== 'answer') await this.tellNoSms(answer)
    return answer.kind === 'answer'
  }

  private async sendRecoverySms() {
    const countOn = CodeCountdown.stop()
    const answer = await requestRecoverySms(this.rut)
    if (answer.kind === 'answer') {
      runInAction(() => (this.phoneDigits = answer.data.phone))
      startCodeCountdown()
    } else countOn()
    return answer
  }

  private async tellNoSms(answer: Unmade) {
    if (answer.kind === 'lost' || !isRutOfAnother(answer)) return tellUnsent(answer)
    logRutCheckResult('NOK')
    await showMessage({
      title: 'Tuvimos un problema',
      message: 'El rut ingresado no corresponde a la cuenta. Intenta nuevamente o recupera tu acceso vía email.',
      primaryLabel: 'Reintentar',
    })
    runInAction(() => (this.isRutRefused = true))
  }

  openNewPasswordScreen(code: string, proof: Proof) {
    Object.assign(this, {proof, enteredCode: code, newPassword: '', repeatedPassword: ''})
    logPasswordRecoveryView(proof === 'rut' ? 'newPasswordByRut' : 'newPasswordByMail')
    replaceRoute('/recuperar-contrasena/nueva')
  }

  async submitNewPassword() {
    // The last code was refused, and no new one could be requested.
    if (!this.enteredCode) return this.askForNewCode()
    const answer = await saveNewPassword(this.enteredCode, this.newPassword)
    if (answer.kind === 'answer') {
      logPasswordSaveResult('OK', this.proof)
      return this.returnToSignInPassword(answer.data.name)
    }
    const isCodeWrong = answer.kind === 'refused' && isCodeRefused(answer)
    logPasswordSaveResult(isCodeWrong ? answer.message : 'NOK', this.proof)
    if (!isCodeWrong) {
      await tellUnmade(answer, {
        title: refusalTitle,
        button: 'Aceptar',
        message: 'No pudimos cambiar tu contraseña. Inténtalo de nuevo.',
        whether: 'tu contraseña cambió',
        next: answer.message
          ? 'Prueba iniciar sesión con la nueva. Si no funciona, recupérala otra vez.'
          : 'Toca “Guardar” otra vez.',
      })
      // The code has probably been used, so that it can't be sent again. Signing in shows which password is valid.
      if (answer.kind === 'lost' && answer.message) this.returnToSignInPassword('')
      return undefined
    }
    await showMessage({
      title: refusalTitle,
      message: answer.message,
      primaryLabel: this.proof === 'rut' ? 'Aceptar' : 'Reintentar',
      onPrimary: () => this.retryAfterPasswordRefusal(answer),
    })
  }

  private async retryAfterPasswordRefusal(refusal: Refused) {
    if (isLastTry(refusal)) return signOutLocally()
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
