import {runInAction} from 'mobx'
import {showAlert, showMessage} from '@/design/dialogs'
import {closeService, openOver, openRoute, replaceRoute} from '@/design/navigation'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {codeIn, messageOf} from '@/network/http'
import {requestWalletSession} from '@/network/wallet'
import {firebaseGenericTag} from '@/platform/analytics'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {userDataState} from '@/session/appState'
import {refreshHome} from '@/session/home'
import {PendingWalletAction} from '@/session/links'
import {fetchAsyncHomeInfoFromAPI, fetchUserRecord} from '@/session/userRecord'
import {clearWalletSession} from '@/session/keys/sessionKeys'
import {readSessionGrant, savePendingSession} from '@/session/keys/walletSession'
import {pause} from '@/values/pause'
import {map, orUnreadable} from '@/values/records'
import {callIdentitySdk, checkFace} from '@/features/account'
import {createOnboardingPin, keepNewPin} from '@/features/pin'
import {firstFunding} from '../firstFunding'
import {openFirstHome} from '../openFirstHome'
import {returnToNeed} from '../walletNeed'
import {goOnToWallet} from '../openWallet'
import {accountOpening} from './AccountOpening'
import {awaitVerdict} from './identityVerdict'
import {
  onboardingFunnel,
  logIdentityCheckStart,
  logIdentityPassed,
  logOnboardingClick,
  logOnboardingStep,
  logOnboardingView,
} from './onboardingEvents'

/*
 * New customers prove their identity twice: with identity card and face for the account, and with their face again for
 * its PIN.
 */

const validation = '/orvelpay/inscripcion/validacion'
const timeToRead = 1500

/** Sends the user's data, takes their pictures and waits for the result of the identity check. */
export async function startAccountCreation(): Promise<void> {
  // The account exists already, and only the check for its PIN is missing.
  if (accountOpening().newPin) return confirmNewPin()
  const page = pageInFront()
  if (!(await hasCamera())) return
  logIdentityCheckStart()
  const registration = await register()
  if (!registration) return
  const isTaken = await callIdentitySdk('verification', registration.identityToken)
  const opening = accountOpening()
  // A user who leaves the camera stays on the same page and can start again. Only the shorter registration shows a
  // message.
  if (!isTaken && !opening.isShort) return
  opening.startValidation('account')
  page.replace(validation)
  if (!isTaken) {
    firebaseGenericTag('billetera_validacion_nok')
    return opening.endValidation({kind: 'unverified'})
  }
  await savePendingSession(registration, {isForAccount: true})
  const verdict = await awaitVerdict(page, registration, 120_000)
  if (!verdict) return
  if (verdict.kind === 'passed') {
    await clearWalletSession()
    logIdentityPassed(opening.isShort)
    // Loads the user's record, because the account exists now: a user who leaves continues with the PIN the next time.
    fetchAsyncHomeInfoFromAPI()
  }
  opening.endValidation(verdict)
}

async function hasCamera(): Promise<boolean> {
  const {requestCameraPermission} = await import('@/platform/media/camera')
  if ((await requestCameraPermission()) === 'granted') return true
  await showAlert({
    kind: 'info',
    title: 'Importante',
    message: 'Necesitamos que des acceso a tu cámara para realizar esta acción',
    primaryLabel: 'Entendido',
    onPrimary: openAppSettings,
  })
  return false
}

/** Registers the account. Returns `undefined` after a failure, about which the user was told. */
async function register() {
  const {hasError, isSignedOut, jsonResponse} = await requestWalletSession('register', {
    data: accountOpening().registration,
    showLoading: true,
  })
  if (!hasError) return readSessionGrant(jsonResponse)
  if (isSignedOut) return undefined
  const refusal = orUnreadable(map, {})(jsonResponse.data)
  const statusCode = codeIn(refusal)
  const userMessage = messageOf(refusal)
  const {isShort} = accountOpening()
  if (isShort) firebaseGenericTag('billetera_validacion_nok')
  const problem = {'400': 'Error en los datos', '500': 'Usuario ya registrado'}[statusCode]
  const refused = 'Solicitud incorrecta'
  if (isShort && userMessage) {
    await showAlert({kind: 'error', title: refused, message: userMessage, primaryLabel: 'Aceptar'})
  } else if (problem) await showAlert({kind: 'error', title: problem, message: problem, primaryLabel: 'Aceptar'})
  else {
    const title = statusCode === '404' ? refused : 'Ups! Tuvimos un problema, por favor vuelve a intentarlo'
    const choice = await showMessage({
      title,
      message: '',
      primaryLabel: 'Reintentar',
      secondaryLabel: isShort ? 'Salir' : undefined,
    })
    if (choice === 'secondary') closeService()
  }
  if (statusCode === '500') await enterOpenedAccount()
  else if (!isShort) openIdentityIntro()
  return undefined
}

export function openIdentityIntro(): void {
  logOnboardingView('identityIntro')
  replaceRoute('/orvelpay/inscripcion/identidad')
}

/** Continues with the next step if the account exists already, for example from another phone. */
async function enterOpenedAccount(): Promise<void> {
  await fetchUserRecord({showLoader: true})
  closeService()
  if (userDataState.current.usuario.estadoBilletera !== 'none') await goOnToWallet()
  // The record does not show the account yet, but the wallet's response does.
  else await openOver(() => openRoute('/orvelpay/inscripcion/pin'))
}

/** Lets the user choose the PIN of their new account. */
export async function openPinCreation(): Promise<void> {
  const page = pageInFront()
  const opening = accountOpening()
  if (!opening.isShort) {
    logOnboardingClick('boton_creacionPin')
    logOnboardingStep('inicioCreacionPin', onboardingFunnel)
  }
  const newPin = await createOnboardingPin(opening.isShort)
  if (!newPin) return
  opening.holdPin(newPin)
  logOnboardingView(opening.isShort ? 'pinPhotos' : 'pinConfirmation')
  if (opening.isShort) page.replace('/orvelpay/inscripcion/fotos', {of: 'pin'})
  else page.replace('/orvelpay/inscripcion/confirmacion')
}

/** Starts the identity check that the new PIN requires. */
export async function confirmNewPin(): Promise<void> {
  const opening = accountOpening()
  if (opening.newPin && !opening.isShort) {
    logOnboardingClick('boton_finalizarRegistro')
    logOnboardingStep('inicioValidacionIdentidadPin', onboardingFunnel)
  }
  await checkFaceForPin()
}

async function checkFaceForPin(): Promise<void> {
  const opening = accountOpening()
  if (!opening.newPin) return replaceRoute('/orvelpay/inscripcion/pin')
  const page = pageInFront()
  const {session, usesBiometrics} = opening.newPin
  firebaseGenericTag('billetera_video_selfie')
  const answer = await checkFace(session.identityToken)
  if (answer === undefined) return opening.isShort ? closeService() : openIdentityIntro()
  opening.startValidation('pin')
  page.replace(validation)
  if (answer !== 'true') {
    if (opening.isShort) return opening.endValidation({kind: 'unverified'})
    logOnboardingStep('respuestaValidacionIdentidadPinNOK', {...onboardingFunnel, respuesta_jumio: answer})
    logOnboardingView('identityFailed')
    return opening.endValidation({kind: 'unrecognised'})
  }
  // The app may be closed before the result arrives.
  await savePendingSession(session, {usesBiometrics})
  const verdict = await awaitVerdict(page, session, 60_000, session.pin)
  if (verdict?.kind !== 'passed') return verdict && opening.endValidation(verdict)
  await keepNewPin(session, usesBiometrics)
  await welcome(page)
}

async function welcome(page: PageHandle): Promise<void> {
  const opening = accountOpening()
  if (opening.isShort) {
    opening.complete()
    logOnboardingView('identityPassed')
    logOnboardingView('pinCreated')
    page.replace('/orvelpay/inscripcion/avance')
    await pause(timeToRead)
  }
  await refreshHome()
  if (!(await page.isBackInFront())) return
  runInAction(() => (firstFunding().isOffered = true))
  if (returnToNeed()) return
  // If an action waits for the wallet, the wallet's home opens at once and runs it.
  if (!PendingWalletAction().isEmpty) return openFirstHome()
  logOnboardingView('activated')
  page.replace('/orvelpay/inscripcion/lista')
}

/** Starts again, at the step that fits the result of the last check. */
export async function retryValidation(): Promise<void> {
  const {purpose, validation: ending, isShort} = accountOpening()
  if (purpose === 'account') return startAccountCreation()
  // A user who was not recognised can repeat the check. After a refusal the session is of no use, and a new one
  // requires a new PIN.
  if (ending.kind === 'unrecognised') return checkFaceForPin()
  return replaceRoute(isShort ? '/orvelpay/inscripcion/avance' : '/orvelpay/inscripcion/pin')
}
