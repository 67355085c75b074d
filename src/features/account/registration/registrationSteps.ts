/*
 * Runs the steps of the registration, from the e-mail to the new account. They share the
 * controller's form, so later steps rely on what earlier ones stored: submitRut saves the terms
 * whose versions submitCreateAccount sends. An e-mail or RUT that already has an owner leads out
 * to the account recovery instead of the next step.
 */
import {runInAction} from 'mobx'
import {showMessage} from '@/design/dialogs'
import {tellUnmade} from '@/network/change'
import {AmplitudService, tagFunnel} from '@/platform/analytics'
import {openStartScreen, signOutLocally} from '@/session/home'
import {registerDevice} from '@/session/keys/registerDevice'
import {saveAccessToken} from '@/session/keys/sessionKeys'
import {yearMonthDay} from '@/values/dates'
import {isAtLeast18YearsOld} from '@/values/inputChecks'
import {renewToken, tellRefusal} from '../accountStep'
import {openEmailChoice, openLinkedEmail, recoverAccount} from '../recovery/account/startAccountRecovery'
import {openPasswordStep, openPersonalDataEntry, openRutStep} from './openRegistration'
import {registration, type TermsDocument} from './RegistrationController'
import {
  checkRegistrationMail,
  checkRegistrationRut,
  createAccount,
  creationRefused,
  type NewAccountRequest,
} from './registrationApi'
import {logRegistrationClick, logRegistrationView} from './registrationEvents'

const tell = (message: string) => showMessage({message, primaryLabel: 'Aceptar'})

export async function submitMail() {
  const {form, mailValid} = registration()
  AmplitudService.logEvent('registroEmail')
  logRegistrationClick('boton_clic', 'appReg_boton_continuar_correo')
  if (!mailValid) return
  const answer = await checkRegistrationMail(form.email)
  if (answer.kind !== 'answer') return tellRefusal(answer)
  const {accessToken, owner} = answer.data
  // Awaited, so the token is dealt with before another screen can send a request.
  await renewToken(accessToken)
  if (!owner) return openRutStep()
  logRegistrationView('linkedMail')
  openLinkedEmail(form.email, owner.ownerName)
}

export async function submitRut() {
  const {form, rutValid, entryMode} = registration()
  logRegistrationClick('boton_clic', 'appReg_boton_continuar_rut')
  if (!rutValid) return
  const answer = await checkRegistrationRut(form.rut)
  if (answer.kind !== 'answer') return tellRefusal(answer)
  const {isRegistered, ownerName, mail, accessToken, termsDocuments} = answer.data
  const account = {ownerName, linkedEmail: mail, newEmail: form.email}
  if (isRegistered) {
    logRegistrationView('mailChoice')
    return openEmailChoice(account)
  }
  // The write happens outside the controller's own actions, hence runInAction. The form is the
  // object from before the request: after a reset in between, a late answer changes only the
  // discarded one.
  runInAction(() => (form.termsDocuments = termsDocuments))
  await renewToken(accessToken)
  // A free RUT leads to the personal data only in mode 0. In mode 1 the phone number has an
  // account, which is recovered instead.
  if (entryMode === 1) await recoverAccount(account)
  else openPersonalDataEntry()
}

export async function submitPersonalData() {
  const {form} = registration()
  // A missing birth date counts as today, which gives an age of 0 and fails the check.
  if (!isAtLeast18YearsOld(form.birthDate ?? new Date())) {
    return tell('Para continuar, debes ser mayor de 18 años')
  }
  // personalDataComplete lets a name of spaces through, so the trimmed text is tested here.
  if (!form.firstName.trim() || !form.lastName.trim()) {
    return tell('Para continuar, debes completar tu nombre y tu apellido')
  }
  logRegistrationClick('boton_clic', 'appReg_boton_continuar_datosPersonales')
  openPasswordStep()
}

export async function submitCreateAccount() {
  const newcomer = registration()
  const {form, password} = newcomer
  logRegistrationClick('boton_clic', 'appReg_boton_crearCuenta')
  // Repeats the conditions of the button; the test of birthDate also gives yearMonthDay a defined
  // date.
  if (!newcomer.passwordsMatch || !newcomer.termsAccepted || !form.birthDate) return
  const tyc = acceptedVersions(form.termsDocuments)
  // An empty object is truthy, so a registration without documents goes on.
  if (!tyc) return tell(creationRefused)
  const answer = await createAccount({
    nombre: form.firstName.trim(),
    apellido: form.lastName.trim(),
    fechaNacimiento: yearMonthDay(form.birthDate),
    tyc,
    password,
  })
  // The advice depends on the message: with one, the account may exist and the user should sign
  // in; without one, they can press the button again.
  if (answer.kind !== 'answer') {
    return tellUnmade(answer, {
      title: '',
      button: 'Aceptar',
      message: creationRefused,
      whether: 'tu cuenta quedó creada',
      next: answer.message
        ? 'Puede que ya exista: vuelve a ingresar con tu teléfono y tu contraseña.'
        : 'Toca “Crear cuenta” otra vez: nada se crea dos veces.',
    })
  }
  tagFunnel('sign_up', 'appReg', {id: 43, method: 'appOrvel'})
  // The account has been created even without a token, so the user is told so and sent to sign in.
  if (!answer.data.accessToken) {
    await tell('Tu cuenta quedó creada. Ingresa con tu teléfono y tu contraseña.')
    return signOutLocally()
  }
  // Saved first, so that the device registration and the start screen begin with the token in
  // place.
  await saveAccessToken(answer.data.accessToken)
  // The response to this registration contains the new user's id for analytics.
  void registerDevice()
  await openStartScreen()
  // Comes last because it empties the fields that the password screen shows. A failed creation
  // returns earlier and keeps the input for another try.
  newcomer.reset()
}

/** Returns `undefined` when one of the two documents is missing: there is no version to accept. */
function acceptedVersions(documents: TermsDocument[]): NewAccountRequest['tyc'] | undefined {
  if (documents.length === 0) return {}
  // The first document of a type counts; a later duplicate is ignored.
  const versionOf = (type: string) => documents.find(document => document.type === type)?.version
  const versionAppOrvel = versionOf('appOrvel')
  const versionPoliticaPrivacidad = versionOf('politicaPrivacidad')
  // Compared with undefined, so that a version 0 still counts as present.
  if (versionAppOrvel === undefined || versionPoliticaPrivacidad === undefined) return undefined
  return {versionAppOrvel, versionPoliticaPrivacidad}
}
