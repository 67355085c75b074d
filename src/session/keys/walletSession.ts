import type {PageHandle} from '@/design/pageHandle'
import {walletGatewayRequest} from '@/network/wallet'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {getDeviceId} from '@/platform/device'
import {optional, or, record, text} from '@/values/records'
import {saveBiometricsPreference} from './biometricPreference'
import {SecurityStoreService} from './securityStore'
import {
  kPendingWalletSessionKey,
  kWalletPinLengthKey,
  kWalletSessionSecretKey,
  kWalletSessionTokenKey,
  loadWalletSession,
  walletPins,
} from './sessionKeys'

/** Digits of every PIN that is chosen in this app. Sessions of earlier versions may have one of four. */
export const newPinLength = 6

/** Stores the wallet session, whose PIN was chosen in this app. */
export async function saveWalletSession(token = '', secret = ''): Promise<void> {
  const session = {walletSessionToken: token, walletSessionSecret: secret, pinLength: newPinLength}
  Object.assign(WalletSessionCredentials, session)
  const device = getDeviceId()
  await Promise.all([
    SecurityStoreService.keep(kWalletSessionSecretKey, device, secret),
    SecurityStoreService.keep(kWalletPinLengthKey, device, String(newPinLength)),
    // Last, because other tabs load the session as soon as its token is stored.
    SecurityStoreService.keep(kWalletSessionTokenKey, device, token),
    forgetPendingSession(),
  ])
}

/** Returns whether there is a wallet session, so that the wallet opens without requesting one. */
export async function isWalletSessionStored(): Promise<boolean> {
  const keys = [kWalletSessionTokenKey, kWalletSessionSecretKey]
  const values = await Promise.all(keys.map(key => SecurityStoreService.read(key, getDeviceId())))
  return values.every(Boolean) || takeOverPendingSession()
}

/** A wallet session that becomes active once the user's identity is confirmed. */
export type SessionGrant = {token: string; secret: string; verificationToken: string}

const readGrant = record({
  billetera_token: or(text, ''),
  sesionSecret: or(text, ''),
  verificacion_token: or(text, ''),
  jumioSdkToken: or(text, ''),
})

/** Reads the response to `requestWalletSession`, with the token that starts the identity check. */
export function readSessionGrant(answer: unknown): SessionGrant & {identityToken: string} {
  const {billetera_token, sesionSecret, verificacion_token, jumioSdkToken} = readGrant(answer)
  return {
    token: billetera_token,
    secret: sesionSecret,
    verificationToken: verificacion_token,
    identityToken: jumioSdkToken,
  }
}

const readState = optional(record({sesionEstado: or(text, ''), codigoRechazo: or(text, ''), userMessage: or(text, '')}))

export type SessionState = {
  state: string
  /** The reason for a refusal: a code, and the wallet's text. */
  rejection: string
  message: string
}

const readCode = or(record({statusCode: or(text, '')}), {statusCode: ''})

/** Returns whether the response says nothing about the check: a lost connection or a server error. */
const isSilence = (status: number, answer: unknown) =>
  [408, -1].includes(status) || status >= 500 || readCode(answer).statusCode.startsWith('5')

/**
 * Requests the state of the identity check: "unanswered" without a usable response, "failed" when the wallet can't
 * tell.
 */
export async function fetchSessionState(
  {token, secret, verificationToken}: SessionGrant,
  sessionPin?: string,
): Promise<SessionState | 'unanswered' | 'failed'> {
  const {hasError, statusCode, jsonResponse} = await walletGatewayRequest(
    {verificacion_token: verificationToken},
    'gateway_sesiones_consultar',
    {sessionPin, token, sessionSecret: secret, timeout: 5, showLoading: false},
  )
  if (hasError) return isSilence(statusCode, jsonResponse.data) ? 'unanswered' : 'failed'
  const answer = readState(jsonResponse.data)
  if (!answer) return 'unanswered'
  const {sesionEstado: state, codigoRechazo: rejection, userMessage: message} = answer
  return {state, rejection, message}
}

type PendingSession = SessionGrant & {
  /** The session only creates the account, and is useless after that. */
  isForAccount: boolean
  /** The user's answer to whether fingerprint or face may replace the new PIN. Earlier versions did not store it. */
  usesBiometrics?: boolean
}

/** Stores a session that waits for the wallet's decision, which may come while the app is closed or offline. */
export function savePendingSession(
  {token, secret, verificationToken}: SessionGrant,
  {isForAccount = false, usesBiometrics = false} = {},
): Promise<boolean> {
  const pending: PendingSession = {token, secret, verificationToken, isForAccount, usesBiometrics}
  return SecurityStoreService.keep(kPendingWalletSessionKey, getDeviceId(), JSON.stringify(pending))
}

async function readPendingSession(): Promise<PendingSession | undefined> {
  const stored = await SecurityStoreService.read(kPendingWalletSessionKey, getDeviceId())
  return stored ? (JSON.parse(stored) as PendingSession) : undefined
}

/** Returns whether the user does not know yet how an identity check has ended that was started on this phone. */
export const isIdentityCheckPending = async () => !!(await readPendingSession())

/** Called by the page that tells the user why their identity check was refused: until then it stays stored. */
export const forgetPendingSession = () => SecurityStoreService.delete(kPendingWalletSessionKey)

/**
 * Forgets a refused session once the user is on the page that shows the reason. If that is closed first, for example by
 * "Ir al inicio" on a page above it, the wallet tells the reason later. Keeps a newer session that has begun meanwhile.
 */
export async function forgetOnceRead({token}: SessionGrant, page: Pick<PageHandle, 'isBackInFront'>): Promise<void> {
  if (!(await page.isBackInFront())) return
  if ((await readPendingSession())?.token === token) await forgetPendingSession()
}

/**
 * Returns the state of an identity check that was started on this phone, or `undefined` when there is none or it has
 * passed. A session that has become active replaces the stored one.
 */
export async function settleIdentityCheck(): Promise<'running' | SessionState | undefined> {
  const pending = await readPendingSession()
  return pending && settle(pending)
}

async function settle(pending: PendingSession): Promise<'running' | SessionState | undefined> {
  const check = await fetchSessionState(pending)
  if (typeof check === 'object' && check.state === 'RECHAZADA') return check
  const isActive = typeof check === 'object' && check.state === 'ACTIVA'
  if (!isActive && check !== 'failed') return 'running'
  if (pending.isForAccount) await forgetPendingSession()
  else if (isActive) await activate(pending)
  return undefined
}

/** Deletes the stored PINs, too, because the session has a new one. */
async function activate({token, secret, usesBiometrics}: PendingSession): Promise<void> {
  // The page that waited for the check may have stored the session and its PIN meanwhile.
  if (WalletSessionCredentials.walletSessionToken === token) return
  await Promise.all([
    ...walletPins.map(key => SecurityStoreService.delete(key)),
    saveBiometricsPreference(!!usesBiometrics),
  ])
  await saveWalletSession(token, secret)
  WalletSessionCredentials.isPinNew = true
}

/**
 * Takes over a session that has become active in the background or in another tab. Returns whether there is one, also
 * when another caller has taken it over since a request with `token` was sent.
 */
export async function takeOverPendingSession(token = WalletSessionCredentials.walletSessionToken): Promise<boolean> {
  const hasNewer = () => {
    const {walletSessionToken: newest, walletSessionSecret: secret} = WalletSessionCredentials
    return !!newest && !!secret && newest !== token
  }
  if (!hasNewer()) await loadWalletSession()
  if (hasNewer()) return true
  const pending = await readPendingSession()
  if (pending && !pending.isForAccount) await settle(pending)
  return hasNewer()
}
