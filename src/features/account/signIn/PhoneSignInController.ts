import {makeAutoObservable, runInAction} from 'mobx'
import {showAlert, showMessage} from '@/design/dialogs'
import {openRoute, resetToRoute} from '@/design/navigation'
import {tellUnknown} from '@/network/change'
import {resultOf, type Refused} from '@/network/operation'
import {callSupport} from '@/network/support'
import {AmplitudService} from '@/platform/analytics'
import {log} from '@/platform/log'
import {optional, whole} from '@/values/records'
import {typedPhone} from '@/values/phones'
import {perUser} from '@/session/perUser'
import {saveAccessToken} from '@/session/keys/sessionKeys'
import {codeUnchecked, refusalTitle, renewToken, saysNo, tellRefusal, tellUnsent} from '../accountStep'
import {openRegistrationFromSignIn} from '../registration/openRegistration'
import {passwordSignIn} from './PasswordSignInController'
import {sendSignInCode, validateSignInCode} from './signInApi'
import {errorDialogEvents, logSignInClick, logSignInView} from './signInEvents'
import {signInOrigin} from './signInOrigin'

const allAttempts = 10

/** The first two steps of the sign-in: phone number and code. */
export class PhoneSignInController {
  typed = ''
  remainingAttempts = allAttempts
  /** The last complete number that was typed, without the country code. */
  phoneNumber = ''

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get phoneValid() {
    return this.typed.length === 9
  }

  typePhone(text: string) {
    this.typed = typedPhone(text)
    if (this.phoneValid) this.phoneNumber = this.typed
  }

  startPhoneSignIn() {
    log.debug(`******* Viene de recovery => ${signInOrigin.fromRecovery} *******`)
    logSignInView('phone', signInOrigin.fromRecovery)
    this.askForPhone()
  }

  /**
   * Opens a new page for the phone number, also when the user goes back from the code or the password: the browser's
   * forward button can't open those again.
   */
  askForPhone() {
    this.typed = ''
    this.remainingAttempts = allAttempts
    this.phoneNumber = ''
    resetToRoute('/ingreso')
  }

  async sendFirstSignInCode() {
    AmplitudService.logEvent('registrarTelefono')
    if (!(await this.sendCode('sms'))) return
    logSignInView('code', signInOrigin.fromRecovery)
    // The page for the phone number stays open below all further steps, which replace each other. Without a page below,
    // the browser's back button would leave the app.
    openRoute('/ingreso/codigo')
    runInAction(() => (this.typed = ''))
  }

  callForSignInCode() {
    logSignInClick('appLog_boton_recibirLlamadaSms')
    return this.deliverCode('voice', {title: 'Te estamos llamando', message: 'Tu teléfono debe sonar en 3..2..'})
  }

  resendSignInCodeAction() {
    logSignInClick('appLog_boton_reenviarCodigoSms')
    return this.deliverCode('sms', {title: '¡Reenviado!', message: 'El nuevo SMS debe estar por llegar.'})
  }

  private async deliverCode(kind: 'sms' | 'voice', news: {title: string; message: string}) {
    if (!(await this.sendCode(kind))) return
    // The remaining attempts belonged to the previous code.
    runInAction(() => (this.remainingAttempts = allAttempts))
    await showMessage({...news, primaryLabel: 'Aceptar'})
  }

  /** Returns whether a code was sent that can be checked. Checking it requires the new access token. */
  private async sendCode(kind: 'sms' | 'voice'): Promise<boolean> {
    const answer = await sendSignInCode(this.phoneNumber, kind)
    const accessToken = resultOf(answer)?.accessToken
    if (accessToken) await saveAccessToken(accessToken)
    else await tellUnsent(answer.kind === 'answer' ? {kind: 'lost'} : answer)
    return !!accessToken
  }

  async checkSignInCode(code: string) {
    const answer = await validateSignInCode(code)
    if (answer.kind === 'lost') return tellUnknown(answer, codeUnchecked)
    if (answer.kind === 'refused' && !saysNo(answer)) return tellRefusal(answer)
    const isRight = answer.kind === 'answer'
    AmplitudService.logEvent('respuestaValidacionTelefono', {
      respuesta_validacion_telefono: isRight ? 'OK' : 'NOK',
    })
    if (!isRight) return this.tellWrongCode(answer)
    const {accessToken, owner} = answer.data
    await renewToken(accessToken)
    if (!owner) return openRegistrationFromSignIn(0)
    runInAction(() => (this.remainingAttempts = allAttempts))
    passwordSignIn().openPasswordScreen(owner.mail, this.phoneNumber, owner.name)
  }

  private async tellWrongCode(refusal: Refused) {
    const events = errorDialogEvents('appLog_modal_sms', 'codigoIncorrecto')
    events.shown()
    if (refusal.code === blocked) await tellBlocked(refusal.message)
    else await tellRefusal(refusal, refusalTitle)
    events.closed()
    const left = optional(whole)(refusal.details.intentosRestantes)
    if (left !== undefined) runInAction(() => (this.remainingAttempts = left))
  }
}

/** Refusal code for users whom only the contact centre can help. */
const blocked = '6'

const tellBlocked = (message: string) =>
  showAlert({
    kind: 'error',
    title: refusalTitle,
    message,
    primaryLabel: 'Llamar ahora',
    onPrimary: callSupport,
    secondaryLabel: 'Aceptar',
  })

export const phoneSignIn = perUser(() => new PhoneSignInController())
