import {codeIn, isUnauthorized} from '@/network/http'
import {walletGatewayRequest, WalletSessionCredentials} from '@/network/wallet'
import {clearWalletSession, takeOverPendingSession} from '@/session/keys/walletSession'
import {optional, record, whole} from '@/values/records'

/** How the person has shown that it is them. */
export type PinMethod = 'pin' | 'biometria'

type Verdict =
  | {kind: 'right'}
  | {kind: 'wrong'; attemptsLeft: number | undefined}
  /** No PIN helps: the wallet's session has ended, or, unless it `isOver` for good, that of the app. */
  | {kind: 'closed'; isOver?: boolean}
  /** Nobody has said anything about the PIN. */
  | {kind: 'unanswered'}

type Said = {dataEnClaro?: unknown; data?: Said}

const readTries = optional(record({intentosPendientesPin: whole}))

export async function checkPin(pin: string, method: PinMethod): Promise<Verdict> {
  const {walletSessionToken: token} = WalletSessionCredentials
  const verdict = await ask(pin, method)
  if (verdict.kind !== 'closed') return verdict
  // It may have been closed by a newer one, of which this phone has not heard yet.
  if (await takeOverPendingSession(token)) return ask(pin, method)
  // Whoever comes back later is not asked for a PIN that opens nothing.
  if (verdict.isOver) await clearWalletSession()
  return verdict
}

async function ask(sessionPin: string, metodoAutenticacion: PinMethod): Promise<Verdict> {
  const {hasError, statusCode, jsonResponse} = await walletGatewayRequest({}, 'valida_pin', {
    sessionPin,
    metodoAutenticacion,
    showLoading: false,
  })
  if (isUnauthorized(statusCode)) return {kind: 'closed'}
  // Only the wallet itself closes its session: a gateway's status or code says nothing about it.
  if (statusCode >= 400) return {kind: 'unanswered'}
  const outer = jsonResponse as Said
  const answer: Said = hasError ? {...outer.data} : {...outer, ...outer.data}
  const code = codeIn(answer)
  // Who has opened the envelope with this PIN need not say more.
  if (!hasError && (code === '200' || !code)) return {kind: 'right'}
  if (code === '404') return {kind: 'closed', isOver: true}
  if (code !== '403') return {kind: 'unanswered'}
  return {kind: 'wrong', attemptsLeft: readTries(answer.dataEnClaro)?.intentosPendientesPin}
}
