/*
 * Lets a new user choose the first PIN of their wallet and opens a session with it, then offers
 * biometrics. `beginSession` repeats the choice until the wallet accepts a PIN or the user gives
 * up. Nothing is stored here: the session and the biometric choice go back to the caller, who
 * still has to run the identity check.
 */
import {showAlert} from '@/design/dialogs'
import {firebaseGenericTag, walletLogFunnelScreenView} from '@/platform/analytics'
import {newPinLength} from '@/session/keys/walletSession'
import {offerBiometricLogin} from './biometricPin'
import type {PendingSession} from './identityCheck'
import {beginSession, lockIcon, lockRetryIcon, logBiometricChoice, pinAdvice} from './newPin'
import type {PinCreation} from './PinCreationFlow'
import {runPinCreation} from './PinCreationPage'

const funnel = 'oPayOnb'
const create = {title: 'Crea un PIN de seguridad para tu cuenta', icon: lockIcon}

const onboardingPin: PinCreation = {
  pinLength: newPinLength,
  create: {...create, hints: pinAdvice},
  repeat: {title: 'Repite tu PIN de seguridad', icon: lockRetryIcon},
  mismatch: {...create, error: 'El PIN no coincide. Ingresa un nuevo PIN'},
  hasIdleKeys: true,
  // Other moments of the flow are not logged here.
  onMoment(moment) {
    if (moment === 'cancel') logView(125, 'creacionPinSeguridad', 'Creación PIN de Seguridad')
  },
}

const logView = (id: number, screen: string, name: string) =>
  walletLogFunnelScreenView(id, `/oPayOnb_${screen}`, `Orvel Pay Onboarding - ${name}`, funnel)

/**
 * `ending` tells the answers apart: `_ok` gives `oPayOnb_modal_seguridadBiometrica_ok`.
 */
const logClick = (id: number, ending = '') =>
  firebaseGenericTag('boton_clic', {
    id,
    funnel_nombre: funnel,
    componenteUi_nombre: `oPayOnb_modal_seguridadBiometrica${ending}`,
  })

/**
 * Returns the first PIN of a new wallet with its session, which waits for the identity check. `keepNewPin` stores both
 * once the session is active.
 */
export async function createOnboardingPin(
  isShortWay = false,
): Promise<{session: PendingSession; usesBiometrics: boolean} | undefined> {
  const session = await beginSession(
    error => runPinCreation(onboardingPin, error),
    async refusal => {
      // The wallet's own reason becomes the error text on the next PIN page.
      if (refusal) return refusal
      const title = 'Error en los datos'
      const message = 'Ocurrió un error, vuelve a intentarlo'
      // Awaited, so that the PIN page does not return before the user has closed the alert.
      await showAlert({kind: 'error', title, message, primaryLabel: 'Aceptar'})
      logView(256, 'confirmacionPinSeguridad', 'Confirmación PIN de Seguridad')
      return ''
    },
  )
  if (!session) return undefined
  // Comes after the session, so a user who cancels the PIN is not asked. The events log the answer
  // before the phone confirms it: after `_ok`, `usesBiometrics` is still `false` if that
  // confirmation fails.
  const usesBiometrics = await offerBiometricLogin(
    isShortWay
      ? {answered: logBiometricChoice}
      : {shown: () => logClick(47), answered: isAccepted => logClick(48, isAccepted ? '_ok' : '_nok')},
  )
  return {session, usesBiometrics}
}
