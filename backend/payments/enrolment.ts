/*
 * Lets a user add a payment form by visiting a bank page. `begin` stores a visit under a random
 * key and returns the page's address, `showBankPage` serves the page for that key, and `end` takes
 * the submitted form, adds the card or account and closes the visit. The last two steps have no
 * user in their call and find the visit through `world.enrolments`.
 */
import {randomBytes} from 'node:crypto'
import {or, record, text} from '@/values/records'
import {accepted, HttpError, Reply} from '../server/answers'
import type {Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import {bankPage, endPage} from './bankPage'
import {never, type PaymentForm} from './waysToPay'

declare module '../server/world' {
  interface World {
    /** Open visits to the bank's page, by the key in its address. */
    enrolments: Map<string, {userId: string; type: PaymentForm['TipoFormaPago']}>
  }
}

/** Adds a card or an account of Banco Estado on a page of the bank. */
export const enrolment: Feature = {
  user: {'POST people telefono/personas/formadepago': begin},
  open: {
    'GET platform inscripcion/:visit': showBankPage,
    'POST securityRoot MPA1/PR/transbankrest/retorno': end,
    'POST platform banco/fin_flujo1': end,
    'POST platform banco/fin_flujo3': end,
  },
  // Creates the map that the handlers use without checking for it.
  seed(world) {
    world.enrolments = new Map()
  },
}

function begin({world, user, read}: UserCall) {
  const {tipoFormaPago: type} = read({tipoFormaPago: text})
  if (type !== 'ONECLICK' && type !== 'BANES') throw new HttpError(400)
  // Gives 24 hexadecimal digits. The key alone links the later requests to the user, so it has to
  // be hard to guess.
  const visit = randomBytes(12).toString('hex')
  world.enrolments.set(visit, {userId: user.id, type})
  const page = link(`/platform/inscripcion/${visit}`)
  return accepted(type === 'BANES' ? {URLBes: page} : {transbankUrl: page})
}

function showBankPage({world, params: {visit = ''}}: Call) {
  const enrolment = world.enrolments.get(visit)
  // Applies to finished visits too, since `end` deletes their key.
  if (!enrolment) throw new HttpError(404)
  return new Reply('text/html; charset=utf-8', bankPage(visit, enrolment.type))
}

/** Cards have the same last page after a success and a refusal. Card numbers come in the body, never in an address. */
async function end({world, form}: Call) {
  const sent = await form()
  // A missing `rechazo` becomes `null`, so whatever value is sent counts as a refusal.
  const {visit, numero, rechazo} = record({visit: or(text, ''), numero: or(text, ''), rechazo: or(text, null)})(
    Object.fromEntries(sent),
  )
  const enrolment = world.enrolments.get(visit)
  const user = world.users.find(enrolment?.userId)
  // Drops spaces and other separators: `15 642 817` becomes `15642817`.
  const digits = numero.replace(/\D/g, '')
  // Four digits are the minimum because `enrolled` shows the last four.
  if (enrolment && user && digits.length >= 4 && rechazo === null) {
    user.paymentForms.push(enrolled(enrolment.type, digits, `forma-${visit}`))
  }
  // Closes the visit after a refusal too. Nothing is awaited between the lookup and this line, so
  // a form that is sent twice adds one entry; the second request just gets the last page.
  world.enrolments.delete(visit)
  return new Reply('text/html; charset=utf-8', endPage)
}

/**
 * A card number that starts with 5 is shown as Mastercard and others as Visa: `4051885600447755`
 * becomes Visa with the digits `7755`.
 */
function enrolled(TipoFormaPago: PaymentForm['TipoFormaPago'], digits: string, CodigoFormaPago: string): PaymentForm {
  const isAccount = TipoFormaPago === 'BANES'
  return {
    CodigoFormaPago,
    TipoFormaPago,
    descripcion_3: isAccount ? 'Cuenta Rut' : digits.startsWith('5') ? 'Mastercard' : 'Visa',
    descripcion_2: digits.slice(-4),
    descripcion_1: isAccount ? 'Cuenta' : 'Crédito',
    favorita: never,
  }
}
