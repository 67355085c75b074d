import {isValidEmail} from '@/values/inputChecks'
import {flag, or, real, text} from '@/values/records'
import {HttpError, step} from '../server/answers'
import {limitsOnPhone} from '../server/codes'
import type {Call, Feature, PhoneCall} from '../server/feature'
import type {Session} from '../server/sessions'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {complaintAboutAsking} from './owners'
import {blockedMessage} from './signIn'

interface Recovery {
  /** The number that was proven at the start. With another number the recovery starts again. */
  phone?: number
  /** The account that is recovered. `undefined` for a new user, whose number belonged to another account. */
  account?: User
  /** The RUT that was typed before. The identity check does not count for another one. */
  rut?: string
  mail: string
  isMailProven: boolean
  /** Result of the identity check, once it has ended. */
  outcome?: Outcome
  isWaiting?: boolean
}

type Outcome = [code: number, title: string, message: string]

declare module '../server/sessions' {
  interface Session {
    recovery?: Recovery
    /** Phone and RUT for which the user has passed an identity check. `rut` is missing if none had been typed. */
    provenIdentity?: {phone?: number; rut?: string}
  }
}
declare module '../server/users' {
  interface User {
    /** Users whose face is known need no identity card. */
    isFaceKnown: boolean
  }
}
declare module '../server/world' {
  interface World {
    /** Result and duration of the next identity checks. */
    identityCheck: {verdict: Verdict; seconds: number}
  }
}

const verdicts = {
  approved: [1, '¡Felicitaciones!', 'Validamos tu identidad.'],
  refused: [3, 'No pudimos validar tu identidad', 'Los datos de tu cédula no corresponden a la cuenta.'],
  blurred: [4, 'La foto no es clara', 'Busca un lugar con luz e inténtalo nuevamente.'],
  call: [5, 'Necesitamos hablar contigo', 'Llámanos para terminar de validar tu identidad.'],
  expired: [7, 'Se acabó el tiempo', 'Vuelve a escanear tu cédula para continuar.'],
  underage: [3, 'No pudimos validar tu identidad', 'Debes ser mayor de edad.'],
  never: undefined,
} satisfies Record<string, Outcome | undefined>
export type Verdict = keyof typeof verdicts

const pending = 6

/** Users whose e-mail or RUT already has an account prove that it is theirs. */
export const recovery: Feature = {
  phone: {
    'POST security recuperacion/iniciar': mailCode,
    'POST security recuperacion/mailvalida': checkCode,
    'POST security recuperacion/jumiosession': openIdentityCheck,
    'POST security recuperacion/verificacion': getOutcome,
  },
  open: {'POST local verdict': chooseVerdict},
  newUser: () => ({isFaceKnown: false}),
  seed(world) {
    world.identityCheck = {verdict: 'approved', seconds: 5}
    world.people.carla.isFaceKnown = true
  },
}

/** Returns a refusal. The app expects its message inside `data`, next to the code. */
const refuse = (code: number, userMessage: string) => step(code, {userMessage})

function mailCode({world, session, newToken, read}: PhoneCall) {
  const {cambiaMail, mail} = read({cambiaMail: flag, mail: or(text, '')})
  const {mail: typedMail, rut} = session.newcomer ?? {}
  if (!typedMail) return refuse(3, 'Llámanos para recuperar tu cuenta.')
  const account = (rut ? world.users.withRut(rut) : undefined) ?? world.users.withMail(typedMail)
  if (account?.blocked) return refuse(2, blockedMessage)
  if (cambiaMail && !isValidEmail(mail)) return refuse(4, 'Revisa el correo que ingresaste.')
  const holder = cambiaMail ? world.users.withMail(mail) : undefined
  const tooMany = complaintAboutAsking(world, session.provenPhone, holder)
  if (tooMany) return refuse(4, tooMany)
  if (holder && holder !== account) return refuse(4, 'Este correo pertenece a otra cuenta.')

  const chosen = cambiaMail ? mail : (account?.mail ?? typedMail)
  const begun = {phone: session.provenPhone, account, rut: account?.rut ?? rut, mail: chosen, isMailProven: false}
  const letter = {via: 'mail', to: chosen, text: 'Tu código para recuperar tu cuenta es'} as const
  const complaint = world.codes.send(codeOf(session), limitsOf(session, begun), letter, {letters: true})
  if (complaint) return refuse(4, complaint)
  session.recovery = begun
  return step(1, {access_token: newToken()})
}

const recoveryOf = ({recovery, provenPhone}: Session) => (recovery?.phone === provenPhone ? recovery : undefined)

const codeOf = ({id}: Session) => `recovery ${id}`
/** Wrong codes allowed from one phone for one account, over all codes that were sent. */
const allowedWrongCodes = 6
const limitsOf = ({deviceId}: Session, {account, mail}: Recovery) =>
  limitsOnPhone(deviceId, `recovery ${account?.id ?? mail}`)

function checkCode({world, session, newToken, read}: PhoneCall) {
  const {codigo} = read({codigo: text})
  const current = recoveryOf(session)
  if (!current) throw new HttpError(400)
  const limits = limitsOf(session, current)
  if (world.tries.count(limits[0].whose) >= allowedWrongCodes)
    return refuse(3, 'Contáctanos para que puedas ingresar a tu cuenta.')
  const verdict = world.codes.check(codeOf(session), codigo, limits)
  switch (verdict.kind) {
    case 'expired':
      return refuse(4, 'El código que ingresaste ha caducado.')
    case 'wrong':
      return refuse(5, 'El código que ingresaste es incorrecto.')
    case 'exhausted':
      return refuse(6, verdict.message)
  }
  current.isMailProven = true
  return step(1, {access_token: newToken(), mail: current.mail, flagAutenticar: Number(isFaceKnown(current))})
}

const isFaceKnown = ({account}: Recovery) => account?.isFaceKnown ?? false

function openIdentityCheck({session, newToken}: PhoneCall) {
  const current = recoveryOf(session)
  if (!current?.isMailProven) return refuse(3, 'Primero valida tu correo.')
  Object.assign(current, {outcome: undefined, isWaiting: false} satisfies Partial<Recovery>)
  return step(isFaceKnown(current) ? 2 : 1, {access_token: newToken(), jumioSdkToken: `identity-${session.id}`})
}

/** Returns the result. The first request starts the check, because the app sends it when the pictures are taken. */
function getOutcome({world, session}: PhoneCall) {
  const current = recoveryOf(session)
  if (!current?.isMailProven) throw new HttpError(400)
  if (!current.outcome && !current.isWaiting) {
    current.isWaiting = true
    world.clock.after(world.identityCheck.seconds, () => conclude(world, session, current))
  }
  const [code, tituloRespuesta, mensajeRespuesta] = current.outcome ?? [pending, '', '']
  return step(code, {tituloRespuesta, mensajeRespuesta})
}

function conclude(world: World, session: Session, current: Recovery) {
  const outcome = verdicts[world.identityCheck.verdict]
  if (!outcome) return
  const [code, title, message] = outcome
  if (code === 1) handOver(world, session, current)
  // With code 2 a new user continues the registration, with code 1 the owner of the account signs in again.
  current.outcome = [code === 1 && !current.account ? 2 : code, title, message]
  world.outbox.send({via: 'sms', to: String(current.phone), text: `app Orvel: ${title}. ${message}`})
}

/** Assigns the proven number and e-mail to the account. Its previous sessions, browsers and cards are deleted. */
function handOver(world: World, session: Session, {phone, account, rut, mail}: Recovery) {
  session.provenIdentity = {phone, rut}
  if (!account || !phone) return
  world.users.freeNumber(phone)
  world.sessions.endAllOf(account.id)
  Object.assign(account, {
    phone,
    mail,
    mailValidated: true,
    paymentForms: [],
    linkedSessions: [],
  } satisfies Partial<User>)
}

/** Sets the result of the next identity checks: {"verdict": "refused", "seconds": 1} */
function chooseVerdict({world, read}: Call) {
  const {verdict, seconds} = read({verdict: text, seconds: or(real, 5)})
  if (!Object.hasOwn(verdicts, verdict)) throw new HttpError(400)
  world.identityCheck = {verdict: verdict as Verdict, seconds}
  return {}
}
