/*
 * Keeps the charges and payments between wallet users in one shared list, `world.walletMessages`,
 * and answers the operations that list, create and close them. A charge starts as 'CREADA';
 * `changeState` closes it for either party, while the QR functions create and look up charges that
 * have no recipient yet. Both parties read the same message object, so a changed state shows up
 * for both at once. Handlers run all their checks before they change the list, and `notify` tells
 * the other side about new and rejected charges. No money moves here.
 */
import {randomUUID} from 'node:crypto'
import {list, or, record, text, whole} from '@/values/records'
import {refused, result} from '../server/answers'
import {day, momentsBefore} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {appLink} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {complaintAboutState, isClosed} from './movements'
import {fullName, notify, pesos} from './notices'

/** A charge or a payment between two users. */
export interface Message {
  id: string
  at: number
  /**
   * Creator of a charge, who will receive the money, but the payer of a 'PAGO': in the seed, Ana's
   * 12_500 to Carla has `from: ana`.
   */
  from: User
  /** `undefined` until a QR charge is paid. */
  to?: User
  kind: 'COBRO' | 'COBROQR' | 'PAGO'
  state: 'CREADA' | 'PROCESANDO' | 'CERRADA_OK' | 'RECHAZADA' | 'ELIMINADA'
  pesos: number
  comment: string
  reaction?: string
  paidAt?: number
}

declare module '../server/world' {
  interface World {
    /** Newest first. */
    walletMessages: Message[]
  }
}

export const messages: Feature = {seed: seedMessages}

export const messageOperations = {
  gateway_mensajes_consultar: listMessages,
  gateway_mensajes_crear: chargePeople,
  gateway_mensajes_modificar: changeState,
  gateway_mensajes_crearqr: createQrCharge,
  gateway_mensajes_leeqr: readQrCharge,
}

function tellMessage(message: Message, user: User) {
  const isOwn = message.from === user
  // An unpaid QR charge has no `to`, so its creator sees their own name and phone as the contact.
  const other = (isOwn ? message.to : message.from) ?? message.from
  const seconds = Math.floor(momentOf(message) / 1000)
  return {
    nombreContactoMovimiento: `${other.name} ${other.surname}`,
    telefonoMovimiento: String(other.phone),
    moneda: 'CLP',
    mensajeEstado: message.state,
    mensajeOrigen: 'DRAVI',
    mensajeId: message.id,
    mensajeSubEstado: '',
    comentario: message.comment,
    mensajeMonto: message.pesos,
    mensajeTipo: message.kind,
    mensajeFechaEpoch: seconds,
    mensajeFechaInicioUtc: seconds,
    flagOrigenUsuario: isOwn ? 1 : 0,
    reaccion: message.reaction ?? '',
  }
}

/** Returns the time of the payment, or that of the charge while it is open. */
const momentOf = ({at, paidAt = at}: Message) => paidAt

const isOf = (user: User) => (message: Message) => message.from === user || message.to === user

function listMessages({world, user, read}: UserCall) {
  const {tipoConsulta, aliasTelefono} = read({tipoConsulta: text, aliasTelefono: or(text, undefined)})
  // A charge made at 1000 and paid at 5000 comes before one made at 3000. The stored list keeps
  // its order of creation.
  const own = world.walletMessages.filter(isOf(user)).toSorted((one, other) => momentOf(other) - momentOf(one))
  const tell = (messages: Message[]) => messages.map(message => tellMessage(message, user))
  if (tipoConsulta === 'frecuentes') {
    const since = world.clock.now() - 90 * day
    const others = own.filter(({at, state}) => at > since && state === 'CERRADA_OK')
    return result({mensajes: tell(others)})
  }
  // An empty phone is falsy and falls through to the full listing below.
  if (aliasTelefono) {
    return result({
      mensajes: tell(own.filter(({from, to}) => [from, to].some(who => String(who?.phone) === aliasTelefono))),
    })
  }
  // Open charges are returned twice: in `mensajes`, which leaves out only QR charges that aren't
  // closed as paid, and in the pending list of their direction.
  const open = own.filter(({kind, state}) => kind === 'COBRO' && state === 'CREADA')
  return result({
    mensajes: tell(own.filter(({kind, state}) => kind !== 'COBROQR' || state === 'CERRADA_OK')),
    pagosPendientes: tell(open.filter(({to}) => to === user)),
    cobrosPendientes: tell(open.filter(({from}) => from === user)),
  })
}

/** Charges each contact with their share. */
function chargePeople({world, user, read}: UserCall) {
  const {monto, telefonosDebito, comentario} = read({
    cuentaId: text,
    monto: whole,
    telefonosDebito: list(record({telefono: text, monto: whole, alias: text})),
    comentario: text,
    mensajeFecha: whole,
  })
  const complaint = complaintAboutState(user)
  if (complaint) return refused(complaint, '400')
  const shares = telefonosDebito.map(share => ({...share, to: world.users.withPhone(Number(share.telefono))}))
  // Nobody is charged if one contact fails. The first test must stay first: an unknown phone gives
  // no `to`, which `isClosed` would fail on.
  const stranger = shares.find(({to}) => to?.walletState !== 1 || isClosed(to) || to === user)
  if (stranger) return refused(`${stranger.alias} no tiene una cuenta Orvel Pay activa.`, '400')
  // The shares must add up to the total: 3000 and 2000 pass for 5000. 6000 and -1000 add up too,
  // but fail the minimum of 1. An empty list is refused even for a total of 0.
  const isWhole = shares.length > 0 && shares.reduce((sum, share) => sum + share.monto, 0) === monto
  if (!isWhole || shares.some(share => share.monto < 1)) return refused('Revisa el monto de tu cobro.', '400')
  for (const {to, monto: share} of shares) {
    if (!to) continue
    world.walletMessages.unshift({
      id: randomUUID(),
      at: world.clock.now(),
      from: user,
      to,
      kind: 'COBRO',
      state: 'CREADA',
      pesos: share,
      comment: comentario,
    })
    notify(world, to, {
      title: 'Recibiste un cobro',
      text: `${fullName(user)} te cobró ${pesos(share)}${comentario && `: ${comentario}`}`,
      path: `/billetera_cobros_pagos?phone=${user.phone}`,
    })
  }
  return result({})
}

/**
 * Seconds, as the app receives them; `isOver` multiplies by 1000 for the clock. A charge made at 0
 * still counts at 300_000 and is over at 300_001.
 */
const validity = 300

/** Returns whether the code of a QR charge has expired. */
export const isOver = ({clock}: Pick<World, 'clock'>, {kind, state, at}: Message) =>
  kind === 'COBROQR' && state === 'CREADA' && clock.now() > at + validity * 1000

/** Creates a QR charge, which any user with a wallet can pay. */
function createQrCharge({world, user, read}: UserCall) {
  const {monto, comentario} = read({monto: whole, comentario: text, mensajeTipo: text})
  const complaint = complaintAboutState(user)
  if (complaint) return refused(complaint, '400')
  if (monto < 1 || monto > 500_000) return refused('El máximo a cobrar es $500.000', '400')
  const charge = newQrCharge(world, user, monto, comentario)
  return result({mensajeId: charge.id, tiempo_caducidad: validity, deeplink: linkOf(charge)})
}

/**
 * Checks neither the account nor the amount, so callers must do so first, as `createQrCharge` does
 * with 1 to 500_000 pesos.
 */
export function newQrCharge(world: World, from: User, amount: number, comment: string): Message {
  const id = randomUUID()
  const at = world.clock.now()
  const charge: Message = {id, at, from, kind: 'COBROQR', state: 'CREADA', pesos: amount, comment}
  world.walletMessages.unshift(charge)
  return charge
}

export const linkOf = ({id}: Message) => appLink(`/billeteracobroqr?mensajeId=${id}`)

function readQrCharge({world, user, read}: UserCall) {
  const {mensajeId} = read({mensajeId: text})
  // Searches everyone's charges, because the reader isn't a party to the charge until they pay.
  const charge = world.walletMessages.find(({id, kind}) => id === mensajeId && kind === 'COBROQR')
  if (!charge) return refused('No encontramos este cobro.', '400')
  const details = {
    mensajeId,
    monto: charge.pesos,
    moneda: 'CLP',
    mensajeOrigen: 'DRAVI',
    mensajeTipo: charge.kind,
    mensajeEstado: charge.state,
    cuentaIdCredito: charge.from.accountNumber,
    nombreLegalCredito: `${charge.from.name} ${charge.from.surname}`,
    comentario: charge.comment,
  }
  // Expiry comes before the state: an expired charge is still 'CREADA' and would pass the next
  // test as payable. It holds for the creator too.
  if (isOver(world, charge)) return refused('Este código ya no es válido.', '403', details)
  if (charge.state === 'CREADA' || charge.from === user) return result(details)
  const isBeingPaid = charge.state === 'PROCESANDO'
  return refused(isBeingPaid ? 'Este cobro se está pagando.' : 'Este cobro ya fue pagado.', '403', details)
}

/** Cancels a charge for its creator, or rejects it for its recipient. */
function changeState({world, user, read}: UserCall) {
  const {mensajeId, data} = read({
    accion: text,
    mensajeId: text,
    data: record({estado: text, reaccion: or(text, '')}),
  })
  const message = world.walletMessages.find(({id}) => id === mensajeId)
  // The caller's role allows exactly one new state: 'ELIMINADA' for the creator, 'RECHAZADA' for
  // the recipient. Outsiders and unknown ids get `undefined`, which no sent text equals.
  const allowed = message?.from === user ? 'ELIMINADA' : message?.to === user ? 'RECHAZADA' : undefined
  // Closing is final: a second request finds another state than 'CREADA' and is refused, so a
  // rejection is announced once.
  if (!message || message.state !== 'CREADA' || data.estado !== allowed)
    return refused('Este cobro ya no está pendiente.', '400')
  message.state = allowed
  message.reaction = data.reaccion
  if (allowed === 'RECHAZADA') {
    notify(world, message.from, {
      title: `${user.name} rechazó tu cobro`,
      text: `${pesos(message.pesos)}${data.reaccion && `: ${data.reaccion}`}`,
      path: `/billetera_cobros_pagos?phone=${user.phone}`,
    })
  }
  return result({})
}

function seedMessages(world: World) {
  const {ana, carla} = world.people
  const momentOf = momentsBefore(world.clock.now())
  const message = (
    id: string,
    share: number,
    from: User,
    to: User,
    rest: Omit<Message, 'id' | 'at' | 'from' | 'to'>,
  ) => ({
    id,
    at: momentOf(0, share),
    from,
    to,
    ...rest,
  })
  // Written newest first, as the list requires. The closed 8000 and 12_500 repeat the transfers in
  // the wallet seed, at the same 0.75 and 0.7, so change both together.
  world.walletMessages = [
    message('cobro-carla-1', 0.97, carla, ana, {
      kind: 'COBRO',
      state: 'CREADA',
      pesos: 6500,
      comment: 'Pizza del viernes',
    }),
    message('cobro-ana-1', 0.9, ana, carla, {kind: 'COBRO', state: 'CREADA', pesos: 4200, comment: 'Café'}),
    message('cobro-ana-2', 0.75, ana, carla, {
      kind: 'COBRO',
      state: 'CERRADA_OK',
      pesos: 8000,
      comment: 'Entradas del cine',
    }),
    message('pago-ana-1', 0.7, ana, carla, {
      kind: 'PAGO',
      state: 'CERRADA_OK',
      pesos: 12_500,
      comment: 'Almuerzo del jueves',
    }),
    message('cobro-carla-2', 0.2, carla, ana, {
      kind: 'COBRO',
      state: 'RECHAZADA',
      pesos: 3000,
      comment: '',
      reaction: '😒  Esto lo pagué antes',
    }),
  ]
}
