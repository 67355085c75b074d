import {makeAutoObservable, runInAction} from 'mobx'
import {showMessage} from '../../../design/dialogs'
import {replaceRoute} from '../../../design/navigation'
import {AmplitudService} from '../../../platform/analytics'
import {log} from '../../../platform/log'
import {typedPhone} from '../../../values/phones'
import {perUser} from '../../../session/perUser'
import {saveAccessToken} from '../../../session/keys/sessionKeys'
import {renewToken, showRefusal} from '../accountCall'
import {openRegistrationFromSignIn} from '../registration/openRegistration'
import {passwordSignIn} from './PasswordSignInController'
import {requestSignInCall, requestSignInCode, resendSignInCode, validateSignInCode} from './signInApi'
import {errorDialogEvents, logSignInClick, logSignInView} from './signInEvents'
import {signInOrigin} from './signInOrigin'

const allAttempts = 10

/** From the phone number to its code. */
export class PhoneSignInController {
  typed = ''
  remainingAttempts = allAttempts
  /** The last whole number that was typed, without the country's code. */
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

  /** Also for who comes back from the code. */
  askForPhone() {
    this.typed = ''
    this.remainingAttempts = allAttempts
    this.phoneNumber = ''
    replaceRoute('/ingreso')
  }

  async sendFirstSignInCode() {
    void AmplitudService.logEvent('registrarTelefono')
    const {data, error} = await requestSignInCode(this.phoneNumber)
    if (error) return showRefusal(error)
    if (!data.accessToken) return
    await saveAccessToken(data.accessToken)
    logSignInView('code', signInOrigin.fromRecovery)
    replaceRoute('/ingreso/codigo')
    runInAction(() => (this.typed = ''))
  }

  callForSignInCode() {
    logSignInClick('appLog_boton_recibirLlamadaSms')
    return this.deliverCode(requestSignInCall)
  }

  resendSignInCodeAction() {
    logSignInClick('appLog_boton_reenviarCodigoSms')
    return this.deliverCode(resendSignInCode)
  }

  private async deliverCode(request: typeof requestSignInCall) {
    const {data, error} = await request(this.phoneNumber)
    if (error) return showRefusal(error)
    if (!data.accessToken) return
    await saveAccessToken(data.accessToken)
    // The attempts were those of the code before.
    runInAction(() => (this.remainingAttempts = allAttempts))
    await showMessage({title: data.title, message: data.message, primaryLabel: 'Aceptar'})
  }

  async checkSignInCode(code: string) {
    const {data, error} = await validateSignInCode(code)
    if (error) {
      if (error.statusCode) return showRefusal(error)
      void AmplitudService.logEvent('respuestaValidacionTelefono', {respuesta_validacion_telefono: 'NOK'})
      const events = errorDialogEvents('appLog_modal_sms', 'codigoIncorrecto')
      events.shown()
      await showRefusal(error, events.closed)
      if (error.code === 2) runInAction(() => (this.remainingAttempts = error.remainingAttempts))
      return
    }
    void AmplitudService.logEvent('respuestaValidacionTelefono', {respuesta_validacion_telefono: 'OK'})
    await renewToken(data.accessToken)
    if (data.userExists) {
      runInAction(() => (this.remainingAttempts = allAttempts))
      passwordSignIn().openPasswordScreen(data.mail, this.phoneNumber, data.ownerName)
    } else {
      openRegistrationFromSignIn(0)
    }
  }
}

export const phoneSignIn = perUser(() => new PhoneSignInController())
