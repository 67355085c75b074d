/*
 * Signs a user in with two proofs that meet in the session: a code sent to the phone number, then
 * the password of the account with that number. sendPhoneCode records the number asked for,
 * checkPhoneCode turns it into the proven number, and checkPassword looks up the account by it and
 * sets the user of the session. The order is therefore fixed. Refusals are answer codes, which the
 * app gets together with a message.
 */
import {text, whole} from '@/values/records'
import {step} from '../server/answers'
import {limitsOnPhone, tooManyTries} from '../server/codes'
import type {Feature, PhoneCall} from '../server/feature'
import type {User} from '../server/users'

declare module '../server/sessions' {
  interface Session {
    /** Phone number for which a code was requested. */
    askedPhone?: number
    /** Phone number that the user has proven with a code. */
    provenPhone?: number
  }
}

export const signIn: Feature = {
  phone: {
    'POST security ingreso/telefono': sendPhoneCode,
    'POST security ingreso/smstelefono': checkPhoneCode,
    'POST security ingreso/token': checkPassword,
  },
}

function sendPhoneCode(call: PhoneCall) {
  const {world, session, newToken, read} = call
  const {telefono, tipoMensaje} = read({telefono: whole, tipoMensaje: text})
  // Accepts 56 and nine digits that start with 9, as in 56911111111. The message counts the digits
  // without the country code.
  if (!/^569\d{8}$/.test(String(telefono))) return step(1, {}, 'Revisa el número: debe ser un celular de 9 dígitos.')
  const complaint = world.codes.send(codeOf(session), limitsOf(call, telefono), {
    via: tipoMensaje === 'voice' ? 'call' : 'sms',
    to: String(telefono),
    text: 'Tu código para ingresar a app Orvel es',
  })
  if (complaint) return step(1, {}, complaint)
  // Set after the code was sent, so that a refused request leaves the number to which the last
  // code went.
  session.askedPhone = telefono
  return step(2, {access_token: newToken()}, 'Te enviamos un código.')
}

const codeOf = ({id}: PhoneCall['session']) => `sign-in ${id}`

/**
 * Returns the limits for codes. A phone on which the owner was signed in before has only its own limit, so that strangers
 * with other phones can't use up its codes.
 */
function limitsOf({world, session: {deviceId}}: PhoneCall, phone: number | undefined) {
  const [own, shared] = limitsOnPhone(deviceId, `phone ${phone}`)
  return world.devices.isKnownOf(deviceId, world.users.withPhone(phone)?.id) ? [own] : [own, shared]
}

function checkPhoneCode(call: PhoneCall) {
  const {world, session, newToken, read} = call
  const verdict = world.codes.check(codeOf(session), read({sms: text}).sms, limitsOf(call, session.askedPhone))
  switch (verdict.kind) {
    case 'wrong':
      return step(2, {intentosRestantes: verdict.triesLeft}, 'El código que ingresaste es incorrecto.')
    case 'expired':
      return step(1, {}, 'El código que ingresaste ha caducado. Pide uno nuevo.')
    case 'exhausted':
      return step(5, {}, verdict.message)
  }
  // Reached with a correct code alone, as the other verdicts have returned. A blocked account gets
  // its number proven too, so checkPassword has to test for blocked again.
  session.provenPhone = session.askedPhone
  const owner = world.users.withPhone(session.provenPhone)
  if (!owner) return step(3, {access_token: newToken()})
  if (owner.blocked) return step(6, {}, blockedMessage)
  return step(4, {access_token: newToken(), usuario: {nombre: owner.name, mail: owner.mail}})
}

export const blockedMessage = 'Tu cuenta está bloqueada. Llámanos al 600 000 0600 para ayudarte a recuperarla.'

const maxWrongPasswords = 10
/** Key under which wrong passwords are counted. */
export const passwordOf = (owner: User | undefined) => `password ${owner?.id}`

function checkPassword({world, session, newToken, read}: PhoneCall) {
  const {username, password} = read({username: text, password: text})
  const owner = world.users.withPhone(session.provenPhone)
  const whose = passwordOf(owner)
  // Comes before the comparison: after 10 wrong passwords even the correct one is refused, and
  // that refusal isn't counted.
  if (world.tries.count(whose) >= maxWrongPasswords) return step(1, {}, tooManyTries(world.tries, whose))
  if (!owner || owner.blocked || owner.mail !== username || owner.password !== password) {
    world.tries.note(whose)
    return step(1, {}, 'La contraseña que ingresaste es incorrecta.')
  }
  world.tries.forget(whose)
  session.userId = owner.id
  // From now on the phone is known as the owner's, and limitsOf leaves out the limit shared with
  // other phones.
  world.devices.noteSignIn(session.deviceId, owner.id)
  return step(3, {access_token: newToken(), contactId: owner.id})
}
