import {isValidEmail} from '@/values/inputChecks'
import {or, record, text, whole} from '@/values/records'
import {isValidRut} from '@/values/rut'
import {step} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, PhoneCall} from '../server/feature'
import {plainRut} from '../server/users'
import {complaintAboutAsking} from './owners'
import {currentTerms} from './terms'

declare module '../server/sessions' {
  interface Session {
    /** What a user without an account has typed so far. */
    newcomer?: {mail?: string; rut?: string}
  }
}

export const registration: Feature = {
  phone: {
    'POST security ingreso/mail': checkMail,
    'POST security ingreso/rut': checkRut,
    'POST security ingreso/usuario': createAccount,
  },
}

export const maxNameLength = 60

function checkMail({world, session, newToken, read}: PhoneCall) {
  const {mail} = read({mail: text})
  if (!session.provenPhone) return step(1, {}, 'Primero valida tu número de teléfono.')
  if (!isValidEmail(mail)) return step(1, {}, 'Revisa el correo que ingresaste.')
  const owner = world.users.withMail(mail)
  const complaint = complaintAboutAsking(world, session.provenPhone, owner)
  if (complaint) return step(1, {}, complaint)
  session.newcomer = {mail}
  return owner
    ? step(3, {access_token: newToken(), usuario: {nombre: owner.name}})
    : step(2, {access_token: newToken()})
}

function checkRut({world, session, newToken, read}: PhoneCall) {
  const {rut} = read({rut: text})
  if (!session.newcomer?.mail) return step(1, {}, 'Primero ingresa tu correo.')
  if (!isValidRut(plainRut(rut))) return step(1, {}, 'Revisa el RUT que ingresaste.')
  const owner = world.users.withRut(rut)
  const complaint = complaintAboutAsking(world, session.provenPhone, owner)
  if (complaint) return step(1, {}, complaint)
  session.newcomer.rut = plainRut(rut)
  return owner
    ? step(4, {usuario: {mail: masked(owner.mail), nombre: owner.name}})
    : step(5, {access_token: newToken(), tyc: currentTerms()})
}

/** Masks an e-mail. Anybody can type any RUT, so only the owner should recognise the address. */
const masked = (mail: string) => mail.replace(/^(..?)[^@]*/, '$1***')

function createAccount({world, session, newToken, read, now}: PhoneCall) {
  const {tyc, ...typed} = read({
    nombre: text,
    apellido: text,
    fechaNacimiento: text,
    password: text,
    tyc: or(record({versionAppOrvel: or(whole, 0), versionPoliticaPrivacidad: or(whole, 0)}), {
      versionAppOrvel: 0,
      versionPoliticaPrivacidad: 0,
    }),
  })
  const {mail, rut} = session.newcomer ?? {}
  const phone = session.provenPhone
  // The response to the first attempt was lost: the repeated request finds the user's own account.
  const made = world.users.find(session.userId)
  if (made && made.mail === mail && made.password === typed.password) return step(3, {access_token: newToken()})
  const isFree = mail && rut && !world.users.withMail(mail) && !world.users.withRut(rut)
  const isName = (name: string) => name.trim() && name.length <= maxNameLength
  const isComplete = isName(typed.nombre) && isName(typed.apellido) && typed.password.length >= 8
  const hasAccepted = tyc.versionAppOrvel > 0 && tyc.versionPoliticaPrivacidad > 0
  if (!phone || !isFree || !isComplete || !hasAccepted || !isAdult(typed.fechaNacimiento, now())) return step(1)
  // The number may still belong to the account of a previous owner. Then a new user needs a passed identity check.
  const {provenIdentity: proven} = session
  const isProven = proven?.phone === phone && proven.rut === rut
  if (world.users.withPhone(phone) && !isProven) return step(2)
  world.users.freeNumber(phone)

  const user = world.users.add({
    phone,
    name: typed.nombre,
    surname: typed.apellido,
    birthDate: typed.fechaNacimiento,
    password: typed.password,
    mail,
    rut,
  })
  session.userId = user.id
  world.devices.noteSignIn(session.deviceId, user.id)
  return step(3, {access_token: newToken()})
}

/** Returns whether the user is 18 or older. Like the app, it uses today's date in Chile. */
export function isAdult(birthDate: string, now: number): boolean {
  const limit = new Date(dateTime(now).slice(0, 10))
  limit.setUTCFullYear(limit.getUTCFullYear() - 18)
  return /^\d{4}-\d\d-\d\d$/.test(birthDate) && Date.parse(birthDate) <= limit.getTime()
}
