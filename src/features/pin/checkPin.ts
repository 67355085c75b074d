import {codeIn} from '@/network/http'
import {walletGatewayRequest, WalletSessionCredentials} from '@/network/wallet'
import {clearWalletSession} from '@/session/keys/sessionKeys'
import {takeOverPendingSession} from '@/session/keys/walletSession'
import {optional, record, whole} from '@/values/records'

export type PinMethod = 'pin' | 'biometria'

type Verdict =
  | {kind: 'right'}
  | {kind: 'wrong'; attemptsLeft: number | undefined}
  /** The wallet's session has ended, so that no PIN helps. */
  | {kind: 'closed'}
  /** A newer session has replaced the one of this PIN, which was not sent to it. */
  | {kind: 'replaced'}
  /** The response says nothing about the PIN. */
  | {kind: 'unanswered'}

type Said = {dataEnClaro?: unknown; data?: Said}

const readTries = optional(record({intentosPendientesPin: whole}))

/**
 * `onlyFor` is the token of the session to which the PIN belongs. Sent to a newer one, it would use up one of the user's
 * attempts.
 */
export async function checkPin(pin: string, method: PinMethod, onlyFor?: string): Promise<Verdict> {
  const {walletSessionToken: token} = WalletSessionCredentials
  if (onlyFor && onlyFor !== token) return {kind: 'replaced'}
  const verdict = await ask(pin, method)
  if (verdict.kind !== 'closed') return verdict
  // A newer session, whose response this phone has not received yet, may have replaced it.
  if (await takeOverPendingSession(token)) return onlyFor ? {kind: 'replaced'} : ask(pin, method)
  // If the session stayed stored, the wallet would ask for its PIN again.
  await clearWalletSession()
  return verdict
}

async function ask(sessionPin: string, metodoAutenticacion: PinMethod): Promise<Verdict> {
  const {
    hasError,
    statusCode,
    httpStatus = statusCode,
    jsonResponse,
  } = await walletGatewayRequest({}, 'valida_pin', {
    sessionPin,
    metodoAutenticacion,
    showLoading: false,
  })
  // Only the wallet itself can close its session. An error status comes from a gateway, and says nothing about the
  // session.
  if (httpStatus >= 400) return {kind: 'unanswered'}
  const outer = jsonResponse as Said
  const answer: Said = hasError ? {...outer.data} : {...outer, ...outer.data}
  const code = codeIn(answer)
  // The wallet only encrypts a response after it has accepted the PIN, so that a missing code is a success.
  if (!hasError && (code === '200' || !code)) return {kind: 'right'}
  if (code === '404') return {kind: 'closed'}
  if (code !== '403') return {kind: 'unanswered'}
  return {kind: 'wrong', attemptsLeft: readTries(answer.dataEnClaro)?.intentosPendientesPin}
}
