/*
 * Deletes an account in two steps: a code is sent by call or SMS, and the account is removed when
 * the code comes back. Deletions are remembered by RUT in the world, outside the user, so the
 * yearly limit also holds for an account registered again.
 */
import {text} from '@/values/records'
import {step} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'

declare module '../server/world' {
  interface World {
    /** When an account with this RUT was last deleted. */
    deletedAccounts: Map<string, number>
  }
}

export const deletion: Feature = {
  user: {
    'POST people telefono/personas/usuarioeliminar': sendCode,
    'POST people telefono/personas/usuarioeliminarconfirma': deleteAccount,
  },
  seed: world => void (world.deletedAccounts = new Map()),
}

const refuse = (code: number, descripcionRespuesta: string) => step(code, {descripcionRespuesta})

/**
 * Sending and checking must use the same two keys, or the code would not be found again.
 */
const codeOf = ({id}: UserCall['user']) => `deletion ${id}`
const whoseCode = ({id}: UserCall['user']) => `account ${id}`

function sendCode({world, user, read}: UserCall) {
  const {tipoMensaje} = read({tipoMensaje: text})
  const complaint = world.codes.send(codeOf(user), whoseCode(user), {
    via: tipoMensaje === 'llamada' ? 'call' : 'sms',
    to: String(user.phone),
    text: 'Tu código para eliminar tu cuenta app Orvel es',
  })
  return complaint ? refuse(1, complaint) : step(4)
}

const hasWallet = 3
const notNow = 5

function deleteAccount({world, user, read, now}: UserCall) {
  const {otp} = read({otp: text, motivoEliminacion: text, comentarioEliminacion: text})
  const verdict = world.codes.check(codeOf(user), otp, whoseCode(user))
  switch (verdict.kind) {
    case 'wrong':
      return refuse(1, 'El código que ingresaste es incorrecto.')
    case 'expired':
      return refuse(1, 'El código que ingresaste ha caducado.')
    case 'exhausted':
      return refuse(2, verdict.message)
  }
  // Refusals from here on come after a right code and leave the account as it was.
  if (user.walletState !== 0) return refuse(hasWallet, 'Tienes una cuenta Orvel Pay.')
  const lastDeletion = world.deletedAccounts.get(user.rut)
  // After a deletion on day 0, a request on day 364 is refused with 5, and one on day 365 passes.
  if (lastDeletion !== undefined && now() - lastDeletion < 365 * day)
    return refuse(notNow, 'Solo puedes eliminar una cuenta una vez al año.')
  world.deletedAccounts.set(user.rut, now())
  // Ends the sessions on all phones, so none of them points to a removed user.
  world.sessions.endAllOf(user.id)
  world.users.remove(user)
  return step(4)
}
