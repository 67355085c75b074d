import {makeAutoObservable, runInAction} from 'mobx'
import {startCodeCountdown} from '../../../design/notices/CodeCountdown'
import {showMessage} from '../../../design/dialogs'
import {openRoute, returnToRoute} from '../../../design/navigation'
import {log} from '../../../platform/log'
import {userDataState} from '../../../session/appState'
import {isValidEmail} from '../../../values/inputChecks'
import {requestMailCode, sendMailCode} from './profileApi'
import {logCodeEvent, logProfileEvent} from './profileEvents'

const codeValidity = 180
const codeLength = 6
const failureText = 'Ha ocurrido un error, intente nuevamente'

/** The form whose address is being proved. */
type MailForm = {mail: string; validatedMail: string | undefined}

/** Proves by a code that the address in the profile is the person's own. */
export class EmailValidation {
  code = ''
  /** Empty, "start" once a code has been asked for, "ready" once the entry was cleared, or what went wrong. */
  status = ''
  buttons = {canResend: true, canConfirm: false}
  /** The address to which the last code went. */
  address = ''

  constructor(private form: MailForm) {
    makeAutoObservable<this, 'form'>(this, {form: false}, {autoBind: true})
  }

  /** After an error another code is only sent from the profile. */
  get canResend() {
    return this.buttons.canResend && !this.error && this.status !== 'ready'
  }

  get error() {
    return ['', 'start', 'ready'].includes(this.status) ? '' : this.status
  }

  get canValidate() {
    return isValidEmail(plainAddress(this.form.mail))
  }

  forget() {
    this.code = ''
    this.status = ''
    this.buttons = {canResend: true, canConfirm: false}
  }

  resetEmailCode() {
    this.forget()
    this.status = 'ready'
  }

  onEmailCodeChanged(text: string) {
    // What was said of the last code is not true of another one.
    if (this.error && text !== this.code) this.status = 'ready'
    this.code = text
    this.buttons = {canResend: true, canConfirm: text.length === codeLength}
  }

  onCountdown(remainingSeconds: number) {
    if (remainingSeconds === 0) this.onEmailCodeChanged(this.code)
  }

  async startEmailValidation() {
    logProfileEvent('perfil_editar_correo')
    this.form.mail = plainAddress(this.form.mail)
    await this.validateEmail()
  }

  /** Asks for a code. On the code page no dialog tells of a failure: the page shows it. */
  async validateEmail({showDialogs = true} = {}) {
    const address = showDialogs ? this.form.mail : this.address
    const {hasFailed, isSignedOut, isAccepted, code, userMessage} = await requestMailCode(address)
    if (isSignedOut) return
    const fail = async (status: string, message = status) => {
      runInAction(() => (this.status = status || failureText))
      if (showDialogs) await showMessage({message: message || failureText, primaryLabel: 'Entendido'})
    }
    if (hasFailed) return fail(failureText)
    if (!isAccepted) return fail(userMessage, failureText)
    if (code !== 7) {
      if (typeof code === 'number' && code >= 1 && code <= 6) await fail(userMessage)
      return
    }
    runInAction(() => {
      this.status = 'start'
      this.address = address
    })
    if (showDialogs) openRoute('/validate_email')
  }

  resendEmailCode() {
    if (this.status !== '' && this.status !== 'start') return
    logCodeEvent('reenviar')
    this.status = 'start'
    void this.validateEmail({showDialogs: false})
    this.buttons = {canResend: false, canConfirm: false}
    startCodeCountdown(codeValidity)
  }

  async confirmEmailCode() {
    const {isAccepted, code, userMessage} = await sendMailCode(this.code)
    if (isAccepted && code === undefined) return log.debug('[confirmEmailCode] the answer says nothing')
    if (!isAccepted || code !== 4) {
      logCodeEvent('nok')
      runInAction(() => {
        if (isAccepted && code === 2) this.buttons = {canResend: false, canConfirm: false}
        if (userMessage) this.status = userMessage
      })
      return
    }
    logCodeEvent('ok')
    const {address} = this
    userDataState.setValidatedMail(address)
    runInAction(() => (this.form.validatedMail = address))
    openRoute('/perfil/correo-validado')
  }

  returnToProfile() {
    this.resetEmailCode()
    returnToRoute('/profile')
  }
}

const plainAddress = (typed: string) => typed.trim().toLowerCase()
