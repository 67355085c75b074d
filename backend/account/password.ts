import {text} from '@/values/records'
import {accepted, step} from '../server/answers'
import {tooManyTries} from '../server/codes'
import type {Feature, PhoneCall} from '../server/feature'
import {plainRut, type User} from '../server/users'
import {blockedMessage, passwordOf} from './signIn'

/**
 * Replaces a forgotten password: the code is sent by e-mail, or by SMS to users who know the RUT, and comes back with
 * the new password.
 */
export const password: Feature = {
  phone: {
    'POST security ingreso/tokenmail': mailTemporaryPassword,
    'POST security ingreso/tokentelefono': sendCodeForRut,
    'POST security ingreso/contrasena': changePassword,
  },
}

/** A session may prove several numbers, but a code only counts for the account for which it was requested. */
const codeOf = ({id}: PhoneCall['session'], owner: User) => `password ${id} ${owner.id}`
const whoseCode = ({id}: User) => `account ${id}`

/** Returns the account of the number that this phone has proven. */
const ownerOf = ({world, session}: PhoneCall) => world.users.withPhone(session.provenPhone)

function mailTemporaryPassword(call: PhoneCall) {
  const {world, session} = call
  const owner = ownerOf(call)
  if (!owner) return step(1, {}, 'Primero valida tu número de teléfono.')
  if (owner.blocked) return step(1, {}, blockedMessage)
  const letter = {via: 'mail', to: owner.mail, text: 'Tu contraseña provisoria de app Orvel es'} as const
  const complaint = world.codes.send(codeOf(session, owner), whoseCode(owner), letter, {letters: true, seconds: 1800})
  if (complaint) return step(1, {}, complaint)
  return step(2, {usuario: {mail: owner.mail}})
}

const allowedWrongRuts = 5
const rutOf = ({id}: User) => `rut ${id}`

/**
 * Returns a refusal outside of `data`: a successful response without a phone means that the RUT belongs to another
 * account.
 */
const refuseCode = (userMessage: string) => ({statusCode: '400', userMessage})

function sendCodeForRut(call: PhoneCall) {
  const {world, session, read} = call
  const {rut} = read({rut: text})
  const owner = ownerOf(call)
  if (!owner) return refuseCode('Primero valida tu número de teléfono.')
  if (owner.blocked) return refuseCode(blockedMessage)
  const whose = rutOf(owner)
  if (world.tries.count(whose) >= allowedWrongRuts) return refuseCode(tooManyTries(world.tries, whose))
  if (owner.rut !== plainRut(rut)) {
    world.tries.note(whose)
    return accepted({}, 'Operación exitosa')
  }
  const complaint = world.codes.send(codeOf(session, owner), whoseCode(owner), {
    via: 'sms',
    to: String(owner.phone),
    text: 'Tu código para cambiar la contraseña de app Orvel es',
  })
  if (complaint) return refuseCode(complaint)
  return accepted({usuario: {telefono: String(owner.phone).slice(-4)}}, 'Operación exitosa')
}

const outcomes = {expired: 1, wrong: 2, exhausted: 3}

function changePassword(call: PhoneCall) {
  const {world, session, read} = call
  const {codigo, password: wished} = read({codigo: text, password: text})
  const owner = ownerOf(call)
  if (!owner || wished.length < 8) return step(5, {}, 'La contraseña debe tener al menos 8 caracteres.')
  const {kind} = world.codes.check(codeOf(session, owner), codigo, whoseCode(owner))
  if (kind !== 'right') return step(outcomes[kind])
  owner.password = wished
  world.tries.forget(passwordOf(owner))
  // Other phones and browsers may be signed in with the previous password.
  world.sessions.endAllOf(owner.id, session)
  owner.linkedSessions = []
  return step(4, {usuario: {nombre: owner.name}})
}
