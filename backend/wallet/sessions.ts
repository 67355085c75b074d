import {randomBytes} from 'node:crypto'
import {setting} from '@/platform/settings'
import {record, text} from '@/values/records'
import type {Verdict} from '../account/recovery'
import {mayLack} from '../server/answerFormat'
import {accepted, HttpError} from '../server/answers'
import {newWalletSecret, openSessionEnvelope, RefusedEnvelope, RepeatedEnvelope} from '../server/envelope'
import type {Answer, Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {notify} from './notices'
import {complaintAboutNewCustomer, noteNewCustomer} from './onboarding'

/** The session of a wallet on one phone. It can't be used until the user's identity has been checked. */
export interface WalletSession {
  token: string
  secret: string
  deviceId: string
  verificationToken: string
  state: 'VALIDANDO' | 'ACTIVA' | 'RECHAZADA'
  /** Why the identity check was refused. */
  rejection: Rejection
  isBeingChecked: boolean
  /** `undefined` for a session that only opens an account, and can't move money. */
  pin?: string
}

type Rejection = [codigoRechazo: string, userMessage: string]

declare module '../server/users' {
  interface User {
    /** 0 no wallet, 1 active, 2 opened without a PIN. */
    walletState: 0 | 1 | 2
    walletPin?: string
    pinTriesLeft: number
    walletSessions: WalletSession[]
  }
}
declare module '../server/world' {
  interface World {
    /** Ids of decrypted wallet requests: each is accepted once. */
    walletRequests: Set<string>
  }
}

export const allowedPinTries = 3
export const sessionVersion = 1

export const sessions: Feature = {
  user: {'POST people telefono/personas/billeterasesiones': beginSession},
  newUser: () => ({walletState: 0, pinTriesLeft: allowedPinTries, walletSessions: []}),
  seed(world) {
    world.walletRequests = new Set()
  },
  keepSessions(world, former) {
    for (const user of world.users.all()) {
      const {walletPin, walletSessions = []} = former.users.find(user.id) ?? {}
      if (user.walletState === 1 && walletPin) Object.assign(user, {walletPin, walletSessions})
    }
  },
}

/** Returns an unencrypted response, with which the wallet rejects a request. */
export const turnedAway = (statusCode: string, details: object): Answer => accepted({statusCode, ...details})

/** Decrypts a request with `open`. Refuses it with an HTTP error if it was not encrypted for this wallet by this phone. */
export function opened<T>(open: () => T): T {
  try {
    return open()
  } catch (error) {
    if (error instanceof RepeatedEnvelope) throw new HttpError(400)
    throw error instanceof RefusedEnvelope ? new HttpError(401) : error
  }
}

/** Returns whether the content was encrypted in the app session that sends it. */
export const isFromSameSession = ({world, session}: UserCall, {access_token}: Record<string, unknown>) =>
  typeof access_token === 'string' && world.sessions.find(access_token) === session

function beginSession(call: UserCall) {
  const {world, user, device, body} = call
  const {body: sent, seal} = opened(() => openSessionEnvelope(body, world.walletRequests))
  if (!isFromSameSession(call, sent)) throw new HttpError(401)
  const {sesionTipo, sesionPin} = record({sesionTipo: text, sesionPin: text})(sent)
  const isNewAccount = sesionTipo === 'REGISTRO'
  const complaint = isNewAccount ? complaintAboutAccount(user, sent.data) : complaintAboutPin(user, sesionPin)
  if (complaint) return complaint
  if (isNewAccount) noteNewCustomer(user, sent.data)

  const session: WalletSession = {
    token: randomBytes(20).toString('hex'),
    secret: newWalletSecret(),
    deviceId: device.id,
    verificationToken: randomBytes(20).toString('hex'),
    state: 'VALIDANDO',
    rejection: ['', ''],
    isBeingChecked: false,
    ...(!isNewAccount && {pin: sesionPin}),
  }
  user.walletSessions.push(session)
  const grant = {
    jumioSdkToken: `identity-${session.token.slice(0, 8)}`,
    verificacionUrl: '',
    verificacion_token: session.verificationToken,
    billetera_token: session.token,
    sesionSecret: session.secret,
  }
  return accepted({statusCode: '200', data: seal(grant)})
}

function complaintAboutAccount(user: User, data: unknown) {
  if (user.walletState !== 0) return turnedAway('500', {userMessage: 'Ya tienes una cuenta Orvel Pay.'})
  const userMessage = complaintAboutNewCustomer(data)
  return userMessage ? turnedAway('400', {userMessage}) : undefined
}

function complaintAboutPin(user: User, pin: string) {
  if (user.walletState === 0) return turnedAway('404', {userMessage: 'Aún no tienes una cuenta Orvel Pay.'})
  if (!/^\d{6}$/.test(pin)) return turnedAway('400', {userMessage: 'Tu PIN debe tener 6 dígitos.'})
  if (isEasy(pin)) return turnedAway('400', {userMessage: 'Elige un PIN sin números consecutivos o repetidos.'})
  // The default PIN is the same in every app.
  if (pin === setting('WALLET_DEFAULT_PIN')) return turnedAway('400', {userMessage: 'Elige otro PIN.'})
  return undefined
}

/** Finds PINs such as 111111, 123456 and 654321. */
function isEasy(pin: string) {
  const steps = Array.from(pin.slice(1), (digit, index) => Number(digit) - Number(pin[index]))
  return Math.abs(steps[0] ?? 0) <= 1 && steps.every(step => step === steps[0])
}

const rejections: Record<Verdict, Rejection | undefined> = {
  approved: undefined,
  never: undefined,
  expired: ['001', 'Tu cédula de identidad no se encuentra vigente.'],
  refused: ['002', 'Para mayor información, contáctanos.'],
  underage: ['003', 'Recuerda que para abrir una cuenta debes ser mayor de edad.'],
  blurred: ['004', 'Busca un lugar con luz para que tomes una foto nítida y clara.'],
  call: ['005', 'Tuvimos un problema al validar tu identidad.'],
}

/** The first request starts the identity check: the app sends it once the pictures have been taken. */
export function getSessionState({world, user, read}: UserCall) {
  const {verificacion_token} = read({verificacion_token: text})
  const session = user.walletSessions.find(({verificationToken}) => verificationToken === verificacion_token)
  if (!session) throw new HttpError(401)
  if (session.state === 'VALIDANDO' && !session.isBeingChecked) {
    session.isBeingChecked = true
    world.clock.after(world.identityCheck.seconds, () => conclude(world, user, session))
  }
  const [codigoRechazo, userMessage] = session.rejection
  const versionSesionOrvelPay = mayLack(sessionVersion)
  return accepted({sesionEstado: session.state, codigoRechazo, userMessage, versionSesionOrvelPay})
}

function conclude(world: World, user: User, session: WalletSession) {
  const {verdict, seconds} = world.identityCheck
  // A newer check may have passed meanwhile.
  if (verdict === 'never' || session.state !== 'VALIDANDO') return
  const rejection = rejections[verdict]
  session.state = rejection ? 'RECHAZADA' : 'ACTIVA'
  if (rejection) session.rejection = rejection
  else if (session.pin) takeOver(user, session, session.pin)
  else if (user.walletState === 0) user.walletState = 2
  const {title, text, appWaits} = session.pin ? late.pin : late.account
  if (!rejection && seconds > appWaits) notify(world, user, {title, text, path: '/orvelpayhome'})
}

const openedElsewhere: Rejection = [
  '006',
  'Mientras tanto creaste otro PIN y ya está en uso. Si quieres usar Orvel Pay en este teléfono, inténtalo de nuevo.',
]

/** Notifications for checks that took longer than `appWaits` seconds, after which the app promises one. */
const late = {
  account: {
    appWaits: 120,
    title: 'Tu cuenta Orvel Pay está lista',
    text: 'Validamos tu identidad. Crea tu PIN y comienza a usarla.',
  },
  pin: {
    appWaits: 60,
    title: 'Tu PIN de seguridad está listo',
    text: 'Validamos tu identidad. Ya puedes usar Orvel Pay.',
  },
}

/** Activates the new PIN, and ends the sessions of other phones and all earlier identity checks. */
function takeOver(user: User, session: WalletSession, pin: string) {
  Object.assign(user, {walletPin: pin, walletState: 1, pinTriesLeft: allowedPinTries} satisfies Partial<User>)
  const sessions = user.walletSessions.filter(other => other === session || other.state !== 'ACTIVA')
  for (const older of sessions.slice(0, sessions.indexOf(session))) {
    Object.assign(older, {state: 'RECHAZADA', rejection: openedElsewhere} satisfies Partial<WalletSession>)
  }
  user.walletSessions = sessions
}
