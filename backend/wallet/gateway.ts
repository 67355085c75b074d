import {setting} from '@/platform/settings'
import {map, record, text, whole} from '@/values/records'
import {accepted, refused, result} from '../server/answers'
import {openWalletEnvelope} from '../server/envelope'
import type {Answer, Envelope, Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {accountOperations} from './account'
import {bankAccountOperations} from './bankAccounts'
import {cardOperations} from './cards'
import {contactOperations} from './contacts'
import {declarationOperations} from './declarations'
import {fundingOperations} from './funding'
import {movementTexts, ownSide} from './movementTexts'
import {messageOperations} from './messages'
import {complaintAboutPaying, listMovements, moveMoney, takenId, transferOf, walletAccount} from './movements'
import {onlinePurchaseOperations} from './onlinePurchases'
import {allowedPinTries, isFromSameSession, opened, getSessionState, turnedAway, type WalletSession} from './sessions'
import {transferOperations} from './transfers'

/** The wallet's channel. Other features can add operations here, and respond with `result` and `refused` as usual. */
const walletGateway = 'telefono/personas/billeteragatewayinput'

/* Operations without a session or without the PIN. None of them shows or moves money. */
const withoutSession = new Set(['gateway_sesiones_consultar'])
const withoutPin = new Set(['gateway_contactos_crear'])

/** The responses of these operations have their data in `data.data`, not in `data.body.data`. */
const plainAnswers = new Set(['gateway_contactos_crear', 'gateway_cuentabancaria_get', 'gateway_cuentabancaria_post'])

export const gateway: Feature = {
  envelopes: {[walletGateway]: openGatewayCall},
  channels: {
    [walletGateway]: {
      valida_pin: () => result({}),
      gateway_sesiones_consultar: getSessionState,
      gateway_retiros_preautorizar: preauthorize,
      gateway_cuentas_consultamovimientos: listMovements,
      ...accountOperations,
      ...bankAccountOperations,
      ...cardOperations,
      ...contactOperations,
      ...declarationOperations,
      ...fundingOperations,
      ...messageOperations,
      ...onlinePurchaseOperations,
      ...transferOperations,
    },
  },
}

/** Thrown when a newer session or wrong PINs have ended this one. */
class SessionIsOver extends Error {}

function openGatewayCall(call: UserCall): ReturnType<Envelope> {
  try {
    return openKnownCall(call)
  } catch (error) {
    if (error instanceof SessionIsOver) return {refusal: sessionIsOver}
    throw error
  }
}

function openKnownCall(call: UserCall): ReturnType<Envelope> {
  const {session, operation, pin, data, seal} = opened(() => openCall(call, call.body))
  if (!withoutSession.has(operation)) {
    const refusal = withoutPin.has(operation)
      ? complaintAboutSession(session)
      : complaintAboutCaller(call.user, session, pin)
    if (refusal) return {refusal}
  }
  const isPlain = plainAnswers.has(operation)
  return {operation, body: data, seal: answer => accepted({statusCode: '200', data: seal(toPayload(answer, isPlain))})}
}

function openCall(call: UserCall, envelope: unknown) {
  const {world, user, device} = call
  let session: WalletSession | undefined
  const findSecret = (body: Record<string, unknown>) => {
    if (!isFromSameSession(call, body)) return undefined
    const {billetera_token} = body
    session = user.walletSessions.find(({token, deviceId}) => token === billetera_token && deviceId === device.id)
    if (!session) throw new SessionIsOver()
    return session.secret
  }
  const {body, seal} = openWalletEnvelope(envelope, findSecret, world.walletRequests)
  const {transaccionTipo, sesionPin, data} = record({transaccionTipo: text, sesionPin: text, data: map})(body)
  return {session, operation: transaccionTipo, pin: sesionPin, data, seal}
}

function complaintAboutCaller(user: User, session: WalletSession | undefined, pin: string): Answer | undefined {
  const complaint = complaintAboutSession(session)
  if (complaint) return complaint
  if (pin === user.walletPin) {
    user.pinTriesLeft = allowedPinTries
    return undefined
  }
  // The app sends the default PIN when the user has not typed one, so it does not count as a wrong attempt.
  if (pin !== setting('WALLET_DEFAULT_PIN')) user.pinTriesLeft--
  if (user.pinTriesLeft <= 0) user.walletSessions = user.walletSessions.filter(({state}) => state !== 'ACTIVA')
  return turnedAway('403', {dataEnClaro: {intentosPendientesPin: user.pinTriesLeft}})
}

const sessionIsOver = turnedAway('404', {userMessage: 'Tu sesión se ha cerrado.'})

const complaintAboutSession = (session?: WalletSession): Answer | undefined =>
  session?.state === 'ACTIVA' && session.pin ? undefined : sessionIsOver

type ChannelAnswer = {data: {status_code?: string; user_message?: string; detail?: string; data?: unknown}}

/** Converts a channel's response into the form of the wallet's gateway. */
function toPayload(answer: Answer, isPlain: boolean): object {
  // The responses of declarations already have this form.
  if ('body' in (answer as ChannelAnswer).data) return {statusCode: '200', data: (answer as ChannelAnswer).data}
  const {status_code: statusCode, user_message: userMessage, detail, data, ...others} = (answer as ChannelAnswer).data
  if (!statusCode) return {statusCode: '200', data: others}
  if (isPlain) return {statusCode, data: {statusCode, userMessage, data}}
  // The app reads code and message of some operations outside `body`.
  return {statusCode, data: {statusCode, userMessage, body: {statusCode, userMessage, technicalMessage: detail, data}}}
}

function preauthorize({world, user, read}: UserCall) {
  const {monto} = read({monto: whole})
  const complaint = monto > 0 ? complaintAboutPaying(world, user, monto) : unauthorised
  return complaint ? refused(complaint, '400') : result({monto})
}

interface Sale {
  id: string
  /** What is sold, for example "Combustible". */
  kind: string
  pesos: number
  /** The part of `pesos` beside the price, for example a tip. The app only authorises the price. */
  extras?: number
  /** The seller's account in the ledger. */
  seller: string
  /** The seller's name, as the wallet's history shows it. */
  sellerName: string
}

/**
 * Charges the wallet for a sale of another feature. `authorisation` comes from the app (`data_billetera`). Returns the
 * reason when nothing was charged. Idempotent: the same sale is charged once.
 */
export function chargeWallet(call: UserCall, authorisation: unknown, sale: Sale): string | undefined {
  if (stateOf(call, sale) !== 'new') return chargeSubscribedWallet(call, sale)
  return sale.pesos > 0 && isAuthorised(call, authorisation, sale.pesos - (sale.extras ?? 0))
    ? chargeSubscribedWallet(call, sale)
    : unauthorised
}

const stateOf = ({world, user}: Pick<UserCall, 'world' | 'user'>, {id, pesos, seller}: Sale) =>
  world.ledger.stateOf({id, movements: transferOf(walletAccount(user), seller, pesos)})

const unauthorised = 'No pudimos autorizar el pago con Orvel Pay.'

/** Checks the user's authorisation for later charges by another feature. Returns the reason when it is not valid. */
export const subscribeToWallet = (call: UserCall, authorisation: unknown, pesos = 0): string | undefined =>
  isAuthorised(call, authorisation, pesos, 'gateway_suscripciones_crear') ? undefined : unauthorised

/** Charges the wallet for a sale that the user has authorised in advance. */
export function chargeSubscribedWallet(call: Pick<UserCall, 'world' | 'user'>, sale: Sale): string | undefined {
  const {world, user} = call
  const {id, kind, pesos, seller, sellerName} = sale
  const state = stateOf(call, sale)
  if (state !== 'new') return state === 'done' ? undefined : takenId
  const complaint = complaintAboutPaying(world, user, pesos)
  if (complaint) return complaint
  moveMoney(world, user, {
    id,
    to: seller,
    pesos,
    tipo: 'RETIROS',
    subTipo: 'PAGO',
    texts: movementTexts('Pago con Orvel Pay', kind, ownSide(user), [sellerName, kind]),
  })
  return undefined
}

/** The authorised amount may be higher than the charge: coupons and discounts are subtracted later. */
function isAuthorised(
  call: UserCall,
  authorisation: unknown,
  pesos: number,
  wanted = 'gateway_retiros_preautorizar',
): boolean {
  try {
    const {session, operation, pin, data} = openCall(call, authorisation)
    const isForThis = operation === wanted && whole(data.monto) >= pesos
    return isForThis && !complaintAboutCaller(call.user, session, pin)
  } catch {
    return false
  }
}
