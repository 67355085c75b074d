import type {ComponentType} from 'react'
import {showMessage} from '@/design/dialogs'
import {makeChange, notMade} from '@/network/change'
import {codeIn, messageOf} from '@/network/http'
import type {Answer} from '@/network/operation'
import {requestWalletSession} from '@/network/wallet'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {log} from '@/platform/log'
import {saveBiometricsPreference} from '@/session/keys/biometricPreference'
import {newPinLength, readSessionGrant, saveWalletSession} from '@/session/keys/walletSession'
import {map, orUnreadable} from '@/values/records'
import {offerBiometricLogin} from './biometricPin'
import {checkIdentity, type PendingSession} from './identityCheck'
import {NewPinIntro, PinReady, SessionClosed, ValidatingPage} from './newPinPages'
import type {PinCreation} from './PinCreationFlow'
import {runPinCreation} from './PinCreationPage'
import {savePinLocally} from './savedPin'
import {goesOn, openStage, type Show, type Way} from './stage'

export const lockIcon = 'lib/assets/svg/lock_icon.svg'
export const lockRetryIcon = 'lib/assets/svg/lock_retry_icon.svg'
export const pinAdvice = ['Por tu seguridad, evita números consecutivos o repetidos.']

const newPin: PinCreation = {
  pinLength: newPinLength,
  create: {title: 'Crea un PIN de seguridad para tu cuenta', icon: lockIcon, hints: pinAdvice},
  repeat: {title: 'Repite tu PIN de seguridad', icon: lockRetryIcon},
  mismatch: {title: 'Tus PIN no coinciden 😯', icon: lockIcon, hints: pinAdvice},
  errorReturns: true,
  onMoment(moment) {
    if (moment === 'create') firebaseGenericTag('billetera_configuracion_pin')
    if (moment === 'mismatch' || moment === 'cancel') firebaseGenericTag('billetera_pin_nok')
  },
}

/** Creates a new PIN for a user who has forgotten theirs. Returns it once the wallet has accepted it. */
export const createNewPin = () => renewPin(NewPinIntro)

/** Creates a new PIN after the wallet has closed this phone's session. */
export const recoverSession = () => renewPin(SessionClosed)

/** Creates a new PIN for a user whose wallet has no session on this phone. */
export const recoverAccount = () => renewPin(undefined, true)

/** Opens a new wallet session with a new PIN, after an identity check. Until then the old session and its PIN hold. */
export async function renewPin(Opening?: ComponentType<Way>, isRecovery = false): Promise<string | undefined> {
  const {show, answered, close} = openStage<void>(<ValidatingPage />)
  let isWaiting = true
  void answered.then(() => (isWaiting = false))
  let pin: string | undefined

  async function run() {
    if (Opening && !(await goesOn(Opening, show))) return
    const session = await openWalletAnew(show, () => isWaiting, isRecovery)
    if (!session) return
    pin = session.pin
    await goesOn(PinReady, show)
  }
  run()
    .catch(tellFailure)
    .finally(() => close())
  await answered
  return pin
}

function tellFailure(error: unknown) {
  log.error('[authenticationProcess] error: ', error)
  return showMessage({
    title: 'Ups! Tuvimos un problema',
    message: '😕  ¡Lo sentimos! Ha ocurrido un error al entrar a Orvel Pay',
    primaryLabel: 'Aceptar',
  })
}

export const logBiometricChoice = (isAccepted: boolean) =>
  firebaseGenericTag(`billetera_biometria_telefono_${isAccepted ? 'ok' : 'nok'}`)

async function openWalletAnew(
  show: Show,
  isWaiting: () => boolean,
  isRecovery: boolean,
): Promise<PendingSession | undefined> {
  let usesBiometrics: boolean | undefined
  let chosen: string | undefined
  for (;;) {
    const choose = (error: string) => runPinCreation(newPin, error, show)
    // `ValidatingPage` shows the wait already.
    const options = {chosen, showLoader: false}
    const session = await beginSession(choose, refusal => refusal ?? generalComplaint, options)
    if (!session || !isWaiting()) return undefined
    if (isRecovery) AmplitudService.logEvent('inicioValidacionIdentidadRecOrvelPay')
    usesBiometrics ??= await offerBiometricLogin(isRecovery ? {answered: logBiometricChoice} : undefined)
    const outcome = await checkIdentity(session, usesBiometrics, show, isWaiting)
    if (outcome === 'failed') return undefined
    if (outcome === 'active') {
      await keepNewPin(session, usesBiometrics)
      return session
    }
    chosen = session.pin
  }
}

const generalComplaint = 'Hubo un problema. Por favor intenta nuevamente'

/** Repeats the request until a response arrives, because a session can't be used without the data in its response. */
async function askForSession(sessionPin: string, showLoader?: boolean) {
  const send = async (): Promise<Answer<ReturnType<typeof readSessionGrant>>> => {
    const {hasError, isSignedOut, statusCode, jsonResponse} = await requestWalletSession('authenticate', {sessionPin})
    if (!hasError) return {kind: 'answer', data: readSessionGrant(jsonResponse)}
    if (isSignedOut) return {...notMade, isSignedOut}
    const refusal = orUnreadable(map, {})(jsonResponse.data)
    const code = codeIn(refusal)
    return code ? {...notMade, code, message: messageOf(refusal)} : {kind: 'lost', status: statusCode}
  }
  return makeChange(send, 'anyResponse', {showLoader})
}

/**
 * Requests a wallet session with a PIN that the user chooses, or has `chosen`, until the wallet accepts one. `explain`
 * is called with the wallet's reason, if there is one, and returns the error text for the next try.
 */
export async function beginSession(
  choose: (error: string) => Promise<string | undefined>,
  explain: (refusal: string | undefined) => string | Promise<string>,
  {chosen, showLoader}: {chosen?: string; showLoader?: boolean} = {},
): Promise<PendingSession | undefined> {
  let error = ''
  for (;;) {
    const pin = chosen ?? (await choose(error))
    if (!pin) return undefined
    const answer = await askForSession(pin, showLoader)
    if (answer.kind === 'answer') return {pin, ...answer.data}
    const isRefused = answer.kind === 'refused'
    if (isRefused && answer.isSignedOut) return undefined
    error = await explain(isRefused && answer.code === '400' ? answer.message : undefined)
    chosen = undefined
  }
}

/** Stores a PIN that the wallet has accepted, with its session. */
export async function keepNewPin({pin, token, secret}: PendingSession, usesBiometrics: boolean): Promise<void> {
  await saveWalletSession(token, secret)
  firebaseGenericTag('billetera_pin_ok')
  await savePinLocally(pin)
  await saveBiometricsPreference(usesBiometrics)
}
