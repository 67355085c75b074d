/*
 * Holds the account and the password for the last step of the sign-in, and turns them into a
 * session. openPasswordScreen must come first, because it sets the address that
 * submitPasswordSignIn sends with the password. The flag in signInOrigin is shared with the phone
 * step and lives outside this object; a successful sign-in or a change of account resets it.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {replaceRoute} from '@/design/navigation'
import {firebaseGenericTag, tagFunnel} from '@/platform/analytics'
import {afterSignIn, openStartScreen, signOutLocally} from '@/session/home'
import {contactId} from '@/session/keys/contactId'
import {perUser} from '@/session/perUser'
import {renewToken, saysNo, tellRefusal} from '../accountStep'
import {openRegistrationFromSignIn} from '../registration/openRegistration'
import {signInWithPassword} from './signInApi'
import {errorDialogEvents, logSignInClick, logSignInView} from './signInEvents'
import {signInOrigin} from './signInOrigin'

/** The last step of the sign-in: the password. */
export class PasswordSignInController {
  phoneNumber = ''
  ownerName = ''
  mail = ''
  password = ''

  constructor() {
    // autoBind lets the screen pass methods such as typePassword as bare callbacks without losing
    // `this`.
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get canSignIn() {
    // Four characters are enough: "abc" keeps the button disabled, "abcd" enables it.
    return this.password.length > 3
  }

  typePassword(text: string) {
    this.password = text
  }

  openPasswordScreen(mail: string, phoneNumber: string, ownerName: string) {
    // The password is emptied along with the change of account, so that text typed for one account
    // is never offered for another.
    Object.assign(this, {mail, phoneNumber, ownerName, password: ''})
    logSignInView('password', signInOrigin.fromRecovery)
    replaceRoute('/ingreso/contrasena')
  }

  async submitPasswordSignIn() {
    logSignInClick('appLog_boton_continuar_IniciarSesion')
    const answer = await signInWithPassword(this.mail, this.password)
    if (answer.kind !== 'answer') {
      // Failures that say nothing about the password get a plain message. The others are also
      // reported as a wrong password, once when the dialog appears and once after it closes. Both
      // paths keep the typed password.
      if (!saysNo(answer)) return tellRefusal(answer)
      const events = errorDialogEvents('appLog_modal_contrasenaIncorrecta', 'contrasenaIncorrecta')
      events.shown()
      await tellRefusal(answer, 'Tenemos un problema')
      return events.closed()
    }
    // Code after an `await` no longer belongs to the MobX action, so the state changes need an
    // action of their own.
    runInAction(() => {
      this.password = ''
      signInOrigin.fromRecovery = false
    })
    firebaseGenericTag('login', {method: 'password'})
    // The steps from here on are awaited in turn: the new token comes first, and the start screen
    // opens last, after the contact and the work in afterSignIn.
    await renewToken(answer.data.accessToken)
    tagFunnel('login', 'appLog', {id: 42, method: 'appOrvel'})
    if (answer.data.contactId) await contactId.keep(answer.data.contactId)
    await afterSignIn.run()
    await openStartScreen()
  }

  /**
   * Runs for "Cambiar de cuenta": the account belongs to somebody else, and the user registers a new one for their
   * number.
   */
  async changeAccount() {
    logSignInClick('appLog_boton_cambiarDeCuenta')
    runInAction(() => (signInOrigin.fromRecovery = false))
    // Without a phone number there is nothing to register, so the user is signed out on the phone
    // instead.
    if (this.phoneNumber) openRegistrationFromSignIn(1)
    else await signOutLocally()
  }
}

export const passwordSignIn = perUser(() => new PasswordSignInController())
