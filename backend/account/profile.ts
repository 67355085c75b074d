/*
 * Saves the profile of a signed-in user and changes the e-mail in two steps. `mailCode` sends a
 * code to the new address and keeps that address in `unconfirmedMail`; `validateMail` makes it the
 * user's e-mail once the code is right. Until then the old address stays in force.
 */
import {isValidEmail} from '@/values/inputChecks'
import {or, text, whole} from '@/values/records'
import {accepted, step} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {complaintAboutAsking} from './owners'
import {isAdult, maxNameLength} from './registration'

declare module '../server/users' {
  interface User {
    /** The new e-mail, until the user has typed the code that was sent there. */
    unconfirmedMail?: string
  }
}

export const profile: Feature = {
  user: {
    'PUT security ingreso/usuario': saveProfile,
    'POST people telefono/personas/cambiarmail': mailCode,
    'POST people telefono/personas/validarmail': validateMail,
  },
}

function saveProfile({user, read, now}: UserCall) {
  // A birth date or gender that is not sent keeps its stored value.
  const {nombre, apellido, fechaNacimiento, genero} = read({
    nombre: text,
    apellido: text,
    fechaNacimiento: or(text, user.birthDate),
    genero: or(whole, user.gender),
  })
  if (!nombre.trim() || !apellido.trim()) return refuse('Escribe tu nombre y tu apellido.')
  if (nombre.length > maxNameLength || apellido.length > maxNameLength) return refuse('Tu nombre es demasiado largo.')
  // Age is checked only for a changed date, so a user can save a new name without the stored date
  // being judged again.
  if (fechaNacimiento !== user.birthDate && !isAdult(fechaNacimiento, now()))
    return refuse('Para guardar, debes ser mayor de 18 años')
  if (genero !== user.gender && ![0, 1, 2].includes(genero)) return refuse('Elige un género de la lista.')
  Object.assign(user, {
    name: nombre,
    surname: apellido,
    birthDate: fechaNacimiento,
    gender: genero,
  } satisfies Partial<User>)
  return step(1)
}

/**
 * The spread comes first, so that the status of the refusal replaces the one from `accepted`.
 */
const refuse = (userMessage: string) => ({...accepted({}), statusCode: '500', userMessage})

const codeOf = ({id}: User) => `mail ${id}`
/**
 * Keyed by the address, not by the account as for passwords and deletions.
 */
const whoseCode = (mail: string | undefined) => `mail ${mail}`

function mailCode({world, user, read}: UserCall) {
  const mail = read({mail: text}).mail.trim()
  if (!isValidEmail(mail)) return step(1, {}, 'Revisa el correo que ingresaste.')
  const owner = world.users.withMail(mail)
  // Comes before the answer about the owner, because that answer tells whether an address has an
  // account.
  const tooMany = complaintAboutAsking(world, user.phone, owner)
  if (tooMany) return step(1, {}, tooMany)
  // Users may ask for a code for their own current address, for example to validate it.
  if (owner && owner !== user) return step(2, {}, 'Este correo pertenece a otra cuenta.')
  const letter = {via: 'mail', to: mail, text: 'Tu código para validar este correo es'} as const
  const complaint = world.codes.send(codeOf(user), whoseCode(mail), letter)
  if (complaint) return step(1, {}, complaint)
  // Set only after sending has succeeded: a refused request leaves an address that is already
  // waiting untouched.
  user.unconfirmedMail = mail
  return step(7)
}

/**
 * Checks the code against the waiting address, the same key under which `mailCode` sent it.
 */
function validateMail({world, user, read}: UserCall) {
  const verdict = world.codes.check(
    codeOf(user),
    read({validacionMail: text}).validacionMail,
    whoseCode(user.unconfirmedMail),
  )
  switch (verdict.kind) {
    case 'wrong':
      return step(1, {}, 'El código que ingresaste es incorrecto.')
    case 'exhausted':
      return step(2, {}, verdict.message)
    case 'expired':
      return step(3, {}, 'El código que ingresaste ha caducado.')
  }
  // Reached only with a right code, because the other verdicts have returned above.
  Object.assign(user, {mail: user.unconfirmedMail, mailValidated: true} satisfies Partial<User>)
  return step(4)
}
