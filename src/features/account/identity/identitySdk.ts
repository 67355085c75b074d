import {showAlert} from '@/design/dialogs'
import {ask} from '@/design/questions'
import {
  initializeIdentityCheck,
  startIdentityCheck,
  type IdentityCheckColours,
  type IdentityCheckResult,
} from '@/platform/services/identityCheck'
import {log} from '@/platform/log'
import {list, optional, or, record, text} from '@/values/records'

/** What the check photographs: identity card and face, or only the face of a user whose face is known. */
export type CheckKind = 'verification' | 'authentication'

/**
 * Returns whether the pictures were taken. The back end receives the result of the check from the identity service, not
 * from the app.
 */
export async function callIdentitySdk(kind: CheckKind, token: string): Promise<boolean> {
  const result = await runCheck(kind, token)
  return !!result && !('errorCode' in result) && Object.keys(result).length > 0
}

const readFace = record({credentials: or(list(record({passed: optional(text)})), [])})

/**
 * Compares the user's face with that of the account's owner. Returns "true" if they match, and otherwise the value from
 * the identity service. If the check could not run, tells the user and returns `undefined`.
 */
export async function checkFace(token: string): Promise<string | undefined> {
  const result = await runCheck('authentication', token)
  if (result) return readFace(result).credentials[0]?.passed ?? ''
  const message = 'Hubo un error al levantar autenticador de jumio'
  await showAlert({kind: 'error', title: 'Error', message, primaryLabel: 'Aceptar'})
  return undefined
}

/** Returns `undefined` when the check could not run. */
async function runCheck(kind: CheckKind, token: string): Promise<IdentityCheckResult | undefined> {
  try {
    initializeIdentityCheck(token, 'US')
    const result = await startIdentityCheck(
      buildIdentitySdkCustomization(),
      draw => ask<IdentityCheckResult>(draw, 'page').answered,
    )
    log.debug(`[callIdentitySdk] ${kind} ended with `, Object.keys(result))
    return result
  } catch (error) {
    log.debug('[callIdentitySdk] error ', error)
    return undefined
  }
}

/** Colours as "aarrggbb": opacity first. */
const buildIdentitySdkCustomization = (): IdentityCheckColours => ({
  primaryColor: 'ff0062f7',
  circleIcon: 'ffffffff',
  errorCircleGradientStart: 'fff8b731',
  errorCircleGradientEnd: 'fff8b731',
  loadingCircleGradientStart: 'ff15cc96',
  loadingCircleGradientEnd: 'ff15cc96',
  circlePlain: 'ff15cc96',
  primaryButtonForeground: 'ffffffff',
  primaryButtonBackgroundDisabled: 'ffe7edf8',
  primaryButtonBackgroundPressed: 'ff0255df',
  primaryButtonBackground: 'ff0062f7',
  textForegroundColor: {light: 'ff0c122d', dark: 'ffffff'},
  primaryButtonText: 'ff002df9',
  secondaryButtonBackground: 'fff2f5ff',
  secondaryButtonText: 'ff002df9',
  bubbleCircleItemBackground: 'ffffffff',
  loadingCirclePlain: 'ff00ff7e',
  scanOverlayBackground: 'bf000000',
  scanOverlayLivenessStroke: 'ff002df9',
  scanOverlayLivenessStrokeAnimation: 'ff00ff7e',
  scanOverlayLivenessStrokeAnimationCompleted: 'ff00ff7e',
  genuinePresenceAssuranceReadyOvalStrokeColor: 'ff00ff7e',
  livenessAssuranceCompletedOvalStrokeColor: 'ff00ff7e',
})
