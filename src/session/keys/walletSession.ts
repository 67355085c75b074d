import {walletGatewayRequest} from '@/network/wallet'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {getDeviceId} from '@/platform/device'
import {optional, or, record, text, whole} from '@/values/records'
import {SecurityStoreService} from './securityStore'
import {kPendingWalletSessionKey, kWalletSessionSecretKey, kWalletSessionTokenKey, walletPins} from './sessionKeys'

const storedKeys = [kWalletSessionTokenKey, kWalletSessionSecretKey]

/** Keeps the wallet session that the back end has granted. */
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

/** Whether the wallet can be used without asking for a session first. */
export async function isWalletSessionStored(): Promise<boolean> {
  const values = await Promise.all(storedKeys.map(key => SecurityStoreService.read(key, getDeviceId())))
  return values.every(Boolean) || takeOverPendingSession()
}

/** A wallet session that opens once the identity of whoever asked for it has been checked. */
export type SessionGrant = {token: string; secret: string; verificationToken: string}

const readGrant = record({
  billetera_token: or(text, ''),
  sesionSecret: or(text, ''),
  verificacion_token: or(text, ''),
  jumioSdkToken: or(text, ''),
})

/** The answer to `requestWalletSession`, with what begins the identity check. */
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
  /** Why it was refused: a code, and the wallet's words. */
  rejection: string
  message: string
}

const readCode = or(record({statusCode: or(text, '')}), {statusCode: ''})

/** Neither a dead line nor a back end in trouble says anything of the check. */
const isSilence = (status: number, answer: unknown) =>
  [408, -1].includes(status) || status >= 500 || readCode(answer).statusCode.startsWith('5')

/** How far the check is; "unanswered" when nobody has said anything, "failed" when the wallet can't tell. */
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
  // Whoever has asked tells the person why.
  if (state === 'RECHAZADA') await forgetPendingSession()
  return {state, rejection, message}
}

/** A session that only opens an account is of no use once it has done so. */
type PendingSession = SessionGrant & {isForAccount: boolean}

/** From the pictures to the wallet's decision: the app may be closed, or without a line, when it comes. */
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
 * What the wallet makes of the pictures that the person has shown on this phone, as far as one knows; nothing where that is
 * known already. A refusal is heard once.
 */
export async function hearOfIdentityCheck(): Promise<'running' | SessionState | undefined> {
  const pending = await readPendingSession()
  if (!pending) return undefined
  const check = await fetchSessionState(pending)
  if (check === 'unanswered' || (typeof check === 'object' && !/^(ACTIVA|RECHAZADA)$/.test(check.state)))
    return 'running'
  if (pending.isForAccount) await forgetPendingSession()
  return typeof check === 'object' && check.state === 'RECHAZADA' ? check : undefined
}

/**
 * Takes over a session that the wallet has opened while nobody was listening; whether there was one, also when somebody
 * else has done so since a call with `token` left. Its PIN is the one that was chosen for it: those of before no longer
 * count.
 */
export async function takeOverPendingSession(token = WalletSessionCredentials.walletSessionToken): Promise<boolean> {
  const {walletSessionToken: newest} = WalletSessionCredentials
  if (newest && newest !== token) return true
  const grant = await readPendingSession()
  if (!grant || grant.isForAccount) return false
  const check = await fetchSessionState(grant)
  if (typeof check === 'string' || check.state !== 'ACTIVA') return false
  await Promise.all(walletPins.map(key => SecurityStoreService.delete(key)))
  await saveWalletSession(grant.token, grant.secret)
  return true
}
