/*
 * Asks for a code for the address in the form, checks what the user types and records the address
 * as validated. The address is fixed once a request for a code is accepted; resending and
 * confirming then use that copy, so later edits of the form cannot validate an address that
 * received no code. Pages read the code, error and buttons as observable state.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {startCodeCountdown} from '@/design/notices/CodeCountdown'
import {openRoute, returnToRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {unknownText} from '@/network/change'
import {userDataState} from '@/session/appState'
import {isValidEmail} from '@/values/inputChecks'
import {codeUnknown, tellUnsent} from '../accountStep'
import {requestMailCode, sendMailCode} from './profileApi'
import {logCodeEvent, logProfileEvent} from './profileEvents'

const codeValidity = 180
const codeLength = 6
const failureText = 'Ha ocurrido un error, intente nuevamente'
/**
 * A string, because it is compared with the code of a refused answer.
 */
const tooManyTries = '2'

/** Validates the e-mail address of the profile with a code. */
export class EmailValidation {
  code = ''
  /** Why the last code was refused or could not be sent. */
  error = ''
  buttons = {canResend: true, canConfirm: false}
  /** The address to which the last code went. */
  address = ''

  /**
   * ProfileFormController passes itself and makes its own mail observable, so the reference needs
   * no tracking. With autoBind, methods can be handed over bare, as in
   * onTick={validation.onCountdown}.
   */
  constructor(private form: {mail: string}) {
    makeAutoObservable<this, 'form'>(this, {form: false}, {autoBind: true})
  }

  get canValidate() {
    return isValidEmail(plainAddress(this.form.mail))
  }

  /**
   * Leaves the address alone, so a page that shows it keeps its text.
   */
  resetEmailCode() {
    this.code = ''
    this.error = ''
    this.buttons = {canResend: true, canConfirm: false}
  }

  onEmailCodeChanged(text: string) {
    // The error belongs to the previous code.
    if (text !== this.code) this.error = ''
    this.code = text
    this.buttons = {canResend: true, canConfirm: text.length === codeLength}
  }

  /**
   * At 0 the unchanged code passes through onEmailCodeChanged, which allows a resend but keeps the
   * error, as the text is the same. Other ticks do nothing.
   */
  onCountdown(remainingSeconds: number) {
    if (remainingSeconds === 0) this.onEmailCodeChanged(this.code)
  }

  async startEmailValidation() {
    logProfileEvent('perfil_editar_correo')
    // Kept in a local constant because the form can change during the request.
    const address = plainAddress(this.form.mail)
    this.form.mail = address
    const answer = await requestMailCode(address)
    if (answer.kind !== 'answer') return tellUnsent(answer)
    this.resetEmailCode()
    // The MobX action ends at the first await, so later writes need their own.
    runInAction(() => (this.address = address))
    openRoute('/validate_email')
  }

  async resendEmailCode() {
    logCodeEvent('reenviar')
    this.error = ''
    this.buttons = {canResend: false, canConfirm: false}
    const countOn = startCodeCountdown(codeValidity)
    const answer = await requestMailCode(this.address)
    // A full field would not take the digits of the new code.
    if (answer.kind === 'answer') return runInAction(() => void (this.code = ''))
    countOn()
    runInAction(() => {
      this.error = answer.kind === 'lost' ? unknownText(codeUnknown, answer.message) : answer.message || failureText
      this.buttons.canResend = true
    })
  }

  async confirmEmailCode() {
    const page = pageInFront()
    const answer = await sendMailCode(this.code, this.address)
    logCodeEvent(answer.kind === 'answer' ? 'ok' : 'nok')
    if (answer.kind === 'answer') {
      userDataState.setValidatedMail(this.address)
      // A user who has followed a link meanwhile stays there.
      if (await page.isBackInFront()) openRoute('/perfil/correo-validado')
      return
    }
    // A lost answer leaves the buttons as they were, since the same code may be tried again.
    runInAction(() => {
      this.error = answer.kind === 'lost' ? codeUnknownText : answer.message || failureText
      if (answer.kind === 'refused' && answer.code === tooManyTries) this.buttons = {canResend: true, canConfirm: false}
    })
  }

  returnToProfile() {
    this.resetEmailCode()
    returnToRoute('/profile')
  }
}

const codeUnknownText = unknownText({
  whether: 'tu correo quedó validado',
  next: 'Revisa tu conexión y toca “Confirmar” otra vez.',
})

/**
 * Defined below the class, which works because methods use it after the module has loaded.
 */
const plainAddress = (typed: string) => typed.trim().toLowerCase()
