import {walletGatewayRequest} from '@/network/wallet'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {getDeviceId} from '@/platform/device'
import {optional, or, record, text, whole} from '@/values/records'
import {SecurityStoreService} from './securityStore'
import {kPendingWalletSessionKey, kWalletSessionSecretKey, kWalletSessionTokenKey, walletPins} from './sessionKeys'

const storedKeys = [kWalletSessionTokenKey, kWalletSessionSecretKey]

/** Stores the wallet session. */
export async function saveWalletSession(token = '', secret = ''): Promise<void> {
  WalletSessionCredentials.walletSessionToken = token
  WalletSessionCredentials.walletSessionSecret = secret
  await Promise.all([
    SecurityStoreService.keep(kWalletSessionTokenKey, getDeviceId(), token),
    SecurityStoreService.keep(kWalletSessionSecretKey, getDeviceId(), secret),
    SecurityStoreService.delete(kPendingWalletSessionKey),
  ])
}

export async function clearWalletSession(): Promise<void> {
  WalletSessionCredentials.walletSessionToken = undefined
  WalletSessionCredentials.walletSessionSecret = undefined
  await Promise.all(storedKeys.map(key => SecurityStoreService.delete(key)))
}

/** Returns whether there is a wallet session, so that the wallet opens without requesting one. */
export async function isWalletSessionStored(): Promise<boolean> {
  const values = await Promise.all(storedKeys.map(key => SecurityStoreService.read(key, getDeviceId())))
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

const readState = optional(
  record({
    sesionEstado: or(text, ''),
    codigoRechazo: or(text, ''),
    userMessage: or(text, ''),
    versionSesionOrvelPay: optional(whole),
  }),
)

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
  const {sesionEstado: state, codigoRechazo: rejection, userMessage: message, versionSesionOrvelPay: version} = answer
  if (state === 'ACTIVA' && version !== undefined) WalletSessionCredentials.sessionVersion = version
  // The caller tells the user why.
  if (state === 'RECHAZADA') await forgetPendingSession()
  return {state, rejection, message}
}

/** `isForAccount`: the session only creates the account, and is useless after that. */
type PendingSession = SessionGrant & {isForAccount: boolean}

/** Stores a session that waits for the wallet's decision, which may come while the app is closed or offline. */
export function savePendingSession(
  {token, secret, verificationToken}: SessionGrant,
  {isForAccount = false} = {},
): Promise<boolean> {
  const pending: PendingSession = {token, secret, verificationToken, isForAccount}
  return SecurityStoreService.keep(kPendingWalletSessionKey, getDeviceId(), JSON.stringify(pending))
}

async function readPendingSession(): Promise<PendingSession | undefined> {
  const stored = await SecurityStoreService.read(kPendingWalletSessionKey, getDeviceId())
  return stored ? (JSON.parse(stored) as PendingSession) : undefined
}

const forgetPendingSession = () => SecurityStoreService.delete(kPendingWalletSessionKey)

/**
 * Returns the state of an identity check that was started on this phone, or `undefined` when there is none or its
 * result is known. A refusal is only returned once.
 */
export async function takeIdentityCheckState(): Promise<'running' | SessionState | undefined> {
  const pending = await readPendingSession()
  if (!pending) return undefined
  const check = await fetchSessionState(pending)
  if (check === 'unanswered' || (typeof check === 'object' && !/^(ACTIVA|RECHAZADA)$/.test(check.state)))
    return 'running'
  if (pending.isForAccount) await forgetPendingSession()
  return typeof check === 'object' && check.state === 'RECHAZADA' ? check : undefined
}

/** Takes over the session that another tab of this browser has stored, for example after a change of the PIN. */
async function takeOverStoredSession(): Promise<boolean> {
  const [token, secret] = await Promise.all(storedKeys.map(key => SecurityStoreService.read(key, getDeviceId())))
  if (!token || !secret || token === WalletSessionCredentials.walletSessionToken) return false
  WalletSessionCredentials.walletSessionToken = token
  WalletSessionCredentials.walletSessionSecret = secret
  return true
}

/**
 * Takes over a session that has become active in the background or in another tab. Returns whether there is one, also
 * when another caller has taken it over since a request with `token` was sent. After an identity check it deletes the
 * stored PINs, because the session has a new one.
 */
export async function takeOverPendingSession(token = WalletSessionCredentials.walletSessionToken): Promise<boolean> {
  const {walletSessionToken: newest} = WalletSessionCredentials
  if (newest && newest !== token) return true
  if (await takeOverStoredSession()) return true
  const grant = await readPendingSession()
  if (!grant || grant.isForAccount) return false
  const check = await fetchSessionState(grant)
  if (typeof check === 'string' || check.state !== 'ACTIVA') return false
  await Promise.all(walletPins.map(key => SecurityStoreService.delete(key)))
  await saveWalletSession(grant.token, grant.secret)
  return true
}
